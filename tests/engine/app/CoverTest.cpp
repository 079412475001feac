/*
 * Checks what stands still while a cover lies over the game or another window is in front of it. A
 * small component counts the frames that the game gets, and the tests compare this count, the
 * clock and the touches before, during and after the pause. Covers and devices are handed to the
 * loop as pointers to local objects, so they are taken away again before these end.
 */
#include <gtest/gtest.h>

#include "engine/app/World.h"
#include "engine/loop/MainThread.h"
#include "engine/loop/Time.h"
#include "engine/scene/Objects.h"
#include "engine/ui/PointerEvents.h"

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
        // Frames last 0.02 s, so the sum is about 0.98 after 49 steps and the cover goes in the
        // 50th. The limit lies a little below 1 because the sum is rounded.
        if (Shown > 0.99f) PerWorld<Loop>().CoverWith(nullptr);
    }
    float Shown = 0;
};

TEST(CoverTest, ACoverPausesTheGame) {
    World world;
    Player& player = CreateObject("Player").Add<Player>();
    Page page;
    world.Press(Key::J);
    world.Frames(5);
    PerWorld<Loop>().CoverWith(&page);
    world.Frame();
    EXPECT_FALSE(player.IsLooking);  // the last call that the player gets
    // The test doesn't lift J itself: the cover releases it, so the game isn't left with a held
    // key.
    EXPECT_TRUE(Input::Up(Key::J));
    const float left = Time::UnscaledNow();
    bool answered = false;
    MainThread::Post([&] { answered = true; });
    world.Run(1);
    // Five frames before the cover and the one in which it came. The second behind it adds none.
    EXPECT_EQ(player.Frames, 6);
    EXPECT_FALSE(answered);
    EXPECT_EQ(Time::UnscaledNow(), left);

    world.Frame();
    EXPECT_TRUE(player.IsLooking);
    EXPECT_TRUE(answered);
    EXPECT_EQ(player.Frames, 7);
    // The clock goes on from where it stood, by one frame and not by the time behind the cover.
    EXPECT_NEAR(Time::UnscaledNow(), left + 0.02f, 1e-4f);
}

// The button that closes a cover can lie over a button of the game.
TEST(CoverTest, TheSecondTapOfADoubleTapOnItDoesNothing) {
    World world;
    Page page;
    Tracked listener;
    int touches = 0;
    PerWorld<PointerEvents>().Touched.Add(BindClosure(listener, [&](SceneObject*) { ++touches; }));
    // Takes six frames, 0.12 s, so two taps in a row follow each other like a double tap.
    const auto tap = [&] {
        world.Touch(0, {100, 100});
        world.Frames(3);
        world.Lift(0);
        world.Frames(3);
    };
    PerWorld<Loop>().CoverWith(&page);
    tap();
    EXPECT_EQ(touches, 1) << "the cover itself is touched";
    PerWorld<Loop>().CoverWith(nullptr);
    tap();
    // The cover is gone, but this tap came right after it and is dropped.
    EXPECT_EQ(touches, 1);
    PerWorld<Loop>().CoverWith(&page);
    tap();
    EXPECT_EQ(touches, 2) << "another cover that follows at once";
    PerWorld<Loop>().CoverWith(nullptr);
    world.Run(0.5f);
    tap();
    EXPECT_EQ(touches, 3);
}

struct Desk : Devices {
    bool IsGameInFront = true;
    int Pictures = 0;
    bool IsInFront() const override { return IsGameInFront; }
    void Draw() override { Pictures++; }
};

TEST(CoverTest, TheGameStandsStillWhileAnotherWindowIsInFront) {
    World world;
    Desk desk;
    PerWorld<Loop>().Use(&desk);
    const Player& player = CreateObject("Player").Add<Player>();
    world.Frames(2);
    desk.IsGameInFront = false;
    desk.Pictures = 0;
    world.Run(1);
    // The two frames before and the one in which the game loses the front.
    EXPECT_EQ(player.Frames, 3);
    // About four pictures are drawn in this second instead of one for each of its 50 frames.
    EXPECT_NEAR(desk.Pictures, 4, 1) << "nothing moves in them";
    desk.IsGameInFront = true;
    world.Frame();
    EXPECT_EQ(player.Frames, 4);
    // The desk is destroyed before the world, so the loop must let go of it here.
    PerWorld<Loop>().Use(nullptr);
}

}  // namespace
}  // namespace Ashvane::Engine
