#include "ui/PositionNotifier.h"

#include "engine/scene/Objects.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "support/WholeGame.h"

namespace Ashvane {
namespace {

using Engine::Vector3;

// The battle screen, 1920 by 1080, with a hero in its middle. The direction (1, 0, 1) in the world points up on the
// screen.
class PositionNotifierTest : public testing::Test {
protected:
    inline static constexpr Vector3 Up{1, 0, 1}, Right{1, 0, -1};

    PositionNotifierTest() {
        Game.AddHero({});
        SystemController::ViewSystem->Show(ViewFactory::ViewId::GameMain);
        Game.World.Run(1);
    }
    PositionNotifier& Watch(NotifyObjectType type, Vector3 place) {
        Engine::SceneObject& thing = Engine::CreateObject("Thing");
        thing.GetTransform().SetPosition(place);
        auto& notifier = thing.Add<PositionNotifier>();
        notifier.SetData(type, thing.GetTransform());
        Game.World.Run(2);
        return notifier;
    }
    static Engine::Transform& Signs() { return *PositionNotifyManager::Instance()->ScreenRect; }
    static PositionNotifyIcon& Latest() {
        return *Signs().ChildAt(Signs().ChildCount() - 1).Object().Get<PositionNotifyIcon>();
    }
    static Engine::Rect PlaceOf(const Engine::SceneObject& widget) {
        const Engine::Vector3 origin = widget.GetTransform().Position();
        const Engine::Rect area = Engine::RectTransform::Of(&widget.GetTransform())->Area();
        return {origin.x + area.X, origin.y + area.Y, area.Width, area.Height};
    }
    static float Angle() { return Engine::ToEuler(Latest().RotateTarget->LocalRotation()).z; }

    WholeGame Game;
};

TEST_F(PositionNotifierTest, SignsStandInsideTheEdgeWhereTheirThingIs) {
    struct Case {
        Vector3 Place;
        float X, Y;     // lower left corner of the sign; -1 isn't compared
        float Degrees;  // angle of the arrow; 0 points down
    };
    constexpr float Margin = 20.5f, Side = 96;
    for (const auto& [place, x, y, angle] :
         {Case{Right * 20, 1920 - Margin - Side, -1, 90}, Case{Right * -20, Margin, -1, 270},
          Case{Up * 30, -1, 1080 - Margin - Side, 180}, Case{Up * -60, -1, Margin, 0}}) {  // behind the camera
        Watch(NotifyObjectType::Monster, place);
        EXPECT_TRUE(Latest().Object().Active());
        const Engine::Vector2 corner = Latest().Rect->AnchoredPosition;
        if (x >= 0) EXPECT_NEAR(corner.x, x, 1);
        if (y >= 0) EXPECT_NEAR(corner.y, y, 1);
        EXPECT_NEAR(std::remainder(Angle() - angle, 360), 0, 15) << angle;
    }
}

TEST_F(PositionNotifierTest, SignsMoveAsFastWithFewFrames) {
    PositionNotifier& notifier = Watch(NotifyObjectType::Monster, Right * 20);
    std::vector<float> places;
    for (const float frame : {0.02f, 0.1f}) {
        notifier.GetTransform().SetPosition(Right * 20);
        Game.World.Run(3);
        notifier.GetTransform().SetPosition(Right * -20);
        Game.World.Run(0.4f, frame);
        places.push_back(Latest().Rect->AnchoredPosition.x);
    }
    EXPECT_NEAR(places[0], places[1], 20);
    EXPECT_LT(places[0], 900) << "more than half of the way";
}

TEST_F(PositionNotifierTest, SignsCoverNeitherWhatThePlayerReadsNorEachOther) {
    const Engine::Transform& screen = SystemController::ViewSystem->NowPanel()->Root.GetTransform();
    screen.Object().Child("BossBlood")->SetActive(true);
    for (const float aside : {-21, -14, -7, 0, 0, 2}) Watch(NotifyObjectType::Monster, Up * 30 + Right * aside);
    Game.World.Run(1);

    std::vector<Engine::Rect> places;
    for (const char* const widget : {"BaseInfo/HeadPortrait", "BaseInfo/Blood", "BaseInfo/Life", "BossBlood"}) {
        places.push_back(PlaceOf(*screen.Object().Child(widget)));
    }
    for (int i = 0; i < Signs().ChildCount(); i++) {
        const Engine::Rect sign = PlaceOf(Signs().ChildAt(i).Object());
        for (const Engine::Rect& other : places) {
            const bool isBeside = sign.X >= other.X + other.Width || other.X >= sign.X + sign.Width;
            const bool isAbove = sign.Y >= other.Y + other.Height || other.Y >= sign.Y + sign.Height;
            EXPECT_TRUE(isBeside || isAbove) << i << ": " << sign.X << ", " << sign.Y;
        }
        places.push_back(sign);
    }
}

TEST_F(PositionNotifierTest, InViewOnlyDoorsAreMarked) {
    Watch(NotifyObjectType::Monster, Right * 2);
    EXPECT_FALSE(Latest().Object().Active());
    PositionNotifier& door = Watch(NotifyObjectType::Door, Right * 2);
    EXPECT_TRUE(Latest().Object().Active());
    const Engine::Vector2 middle = Latest().Rect->AnchoredPosition + Engine::Vector2{48, 48};
    const Engine::Vector2 place = PositionNotifyManager::Instance()->WorldToScreenPoint(Right * 2);
    EXPECT_NEAR(Distance(middle, place), 0, 1);
    EXPECT_NEAR(Angle(), 90, 1);
    door.SetEnabled(false);
    EXPECT_FALSE(Latest().Object().Active());
}

TEST_F(PositionNotifierTest, ADoorBehindTheHealthBarHasItsSignBesideIt) {
    const Engine::Rect screen = PlaceOf(Signs().Object()),
                       bar = PlaceOf(*SystemController::ViewSystem->NowPanel()->Root.Child("BaseInfo/Blood"));
    const Engine::Vector2 middle{bar.X + bar.Width / 2 - screen.X, bar.Y + bar.Height / 2 - screen.Y};
    const auto distance = [middle](Vector3 place) {
        return Distance(PositionNotifyManager::Instance()->WorldToScreenPoint(place), middle);
    };
    Vector3 behind;
    for (int up = 0; up < 40; up++) {
        for (int left = 0; left < 40; left++) {
            const Vector3 place = Up * (float(up) / 4) - Right * (float(left) / 4);
            if (distance(place) < distance(behind)) behind = place;
        }
    }
    ASSERT_LT(distance(behind), 20);

    Watch(NotifyObjectType::Door, behind);
    Game.World.Run(1);
    const Engine::Rect sign = PlaceOf(Latest().Object());
    EXPECT_LT(sign.Y + sign.Height, bar.Y);
    EXPECT_LT(bar.Y - sign.Y, 200) << "near the door";
}

TEST_F(PositionNotifierTest, TheSignOfADoorAtTheEdgeStaysWhole) {
    const auto point = [](Vector3 place) { return PositionNotifyManager::Instance()->WorldToScreenPoint(place); };
    Vector3 atTheEdge;
    while (point(atTheEdge).x < 1920 - 20) atTheEdge += Right * 0.1f;
    ASSERT_LT(point(atTheEdge).x, 1920);
    Watch(NotifyObjectType::Door, atTheEdge);
    const Engine::Vector2 corner = Latest().Rect->AnchoredPosition;
    EXPECT_NEAR(corner.x, 1920 - 20.5f - 96, 1);
    EXPECT_NEAR(corner.y, point(atTheEdge).y - 48, 1);
}

TEST_F(PositionNotifierTest, IdleSignsAreKeptUpToALimit) {
    const int before = Signs().ChildCount();
    std::vector<Engine::SceneObject*> things;
    for (int i = 0; i < 20; i++) {
        Engine::SceneObject& thing = Engine::CreateObject("Thing");
        thing.Add<PositionNotifier>().SetData(NotifyObjectType::Flagstone, thing.GetTransform());
        things.push_back(&thing);
    }
    EXPECT_EQ(Signs().ChildCount(), before + 20);
    for (Engine::SceneObject* const thing : things) Engine::Destroy(*thing);
    Game.World.Frames(2);
    EXPECT_EQ(Signs().ChildCount(), before + 15);
    Watch(NotifyObjectType::Npc, Right * 20);
    EXPECT_EQ(Signs().ChildCount(), before + 15);
    EXPECT_THROW(PositionNotifyManager::Instance()->RegisterObject(NotifyObjectType(9)), std::out_of_range);
}

}  // namespace
}  // namespace Ashvane
