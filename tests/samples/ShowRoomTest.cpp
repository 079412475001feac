#include <gmock/gmock.h>

#include <cmath>

#include "app/GameFolders.h"
#include "engine/app/World.h"
#include "engine/assets/SceneLoad.h"
#include "engine/base/Text.h"
#include "engine/scene/Objects.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "samples/showroom/Programme.h"

using namespace Ashvane;
using namespace Ashvane::Engine;

namespace {

class ShowRoomTest : public testing::Test {
protected:
    ShowRoomTest() {
        LoadScene("ShowRoom");
        Now.Frames(5);
        Guest = FindFirst<Visitor>();
        Panel = FindFirst<Programme>();
    }

    static Vector2 Pixel(const Component& widget) {  // the pixel in the widget's middle
        const Rect area = RectTransform::Of(&widget.GetTransform())->Area();
        const Vector3 place = widget.GetTransform().ToWorld({area.X + area.Width / 2, area.Y + area.Height / 2, 0});
        return {place.x + 960, place.y + 540};
    }
    void Tap(const Component& widget) {
        Now.Touch(0, Pixel(widget));
        Now.Frame();
        Now.Lift(0);
        Now.Frames(2);
    }
    Button& Labelled(const std::string& text) {
        for (Button* button : Panel->Object().Below<Button>()) {
            if (button->Object().Below<Text>().front()->Content == text) return *button;
        }
        throw std::runtime_error("no button says " + text);
    }

    World Now{"content", GameFolders()};
    Visitor* Guest;
    Programme* Panel;
};

TEST_F(ShowRoomTest, TheHeroRunsWhereKeysStickAndFloorSendHim) {
    const auto run = [&](auto begin, auto end) {
        const Vector3 from = Guest->GetTransform().Position();
        begin();
        Now.Run(0.5f);
        end();
        Now.Run(0.5f);
        const Vector3 way = Guest->GetTransform().Position() - from;
        EXPECT_NEAR(Length(way), 2.5f, 0.3f);
        return Normalize(way);
    };
    const float half = std::sqrt(0.5f);  // the camera looks diagonally along x and z
    EXPECT_EQ(run([&] { Now.Press(Key::D); }, [&] { Now.Lift(Key::D); }), Vector3(half, 0, -half));

    const Vector2 stick = Pixel(*Guest->Pad);
    const auto pull = [&] {
        Now.Touch(1, stick);
        Now.Frame();
        Now.Touch(1, stick + Vector2{-100, 0});
    };
    EXPECT_EQ(run(pull, [&] { Now.Lift(1); }), Vector3(-half, 0, half));
    const Vector3 up = run([&] { Now.Touch(0, {960, 1000}); }, [&] { Now.Lift(0); });
    EXPECT_NEAR(up.x, half, 0.05f);
    EXPECT_NEAR(up.z, half, 0.05f);
}

TEST_F(ShowRoomTest, EveryFigureShowsWhatItCan) {
    Tap(*Panel->Choice);
    Tap(Labelled("Husk"));
    EXPECT_EQ(Guest->Figure()->Object().Name, "Husk");
    Tap(Labelled("Hurt"));
    EXPECT_EQ(Guest->Figure()->State().Name, NameHash("Hurt"));
}

TEST_F(ShowRoomTest, TheHealthIsShownAboveHisHead) {
    const Vector2 knob = Pixel(*Panel->Health);
    Now.Touch(0, knob);
    Now.Frames(2);
    EXPECT_NEAR(Panel->HeadBar->Fill, 0.5f, 0.01f);
    EXPECT_EQ(Panel->Number->Below<Text>().front()->Content, "50");
}

}  // namespace
