#include <gtest/gtest.h>

#include "engine/app/World.h"
#include "engine/loop/MainThread.h"
#include "engine/loop/Time.h"
#include "engine/scene/Objects.h"

namespace Ashvane::Engine {
namespace {

class Player : public Component {
public:
    int Frames = 0;
    bool IsLooking = true;

protected:
    void OnFrame() override { ++Frames; }
    void OnFocus(bool focused) override { IsLooking = focused; }
};

class Page : public Cover {
public:
    void Step(float seconds) override {
        Shown += seconds;
        if (Shown > 0.99f) PerWorld<Loop>().CoverWith(nullptr);
    }
    float Shown = 0;
};

TEST(CoverTest, TheGameStandsStillBehindIt) {
    World world;
    Player& player = CreateObject("Player").Add<Player>();
    Page page;
    world.Press(Key::J);
    world.Frames(5);
    PerWorld<Loop>().CoverWith(&page);
    world.Frame();
    EXPECT_FALSE(player.IsLooking);  // the last that it hears
    EXPECT_TRUE(Input::Up(Key::J));
    const float left = Time::UnscaledNow();
    bool answered = false;
    MainThread::Post([&] { answered = true; });
    world.Run(1);
    EXPECT_EQ(player.Frames, 6);
    EXPECT_FALSE(answered);
    EXPECT_EQ(Time::UnscaledNow(), left);

    world.Frame();
    EXPECT_TRUE(player.IsLooking);
    EXPECT_TRUE(answered);
    EXPECT_EQ(player.Frames, 7);
    EXPECT_NEAR(Time::UnscaledNow(), left + 0.02f, 1e-4f);
}

}  // namespace
}  // namespace Ashvane::Engine
