#include "ui/SceneLoadSystem.h"

#include "cameras/CameraSystem.h"
#include "data/ArchiveSystem.h"
#include "data/DataTableSystem.h"
#include "engine/animation/Animator.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/input/InputState.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Objects.h"
#include "engine/scene/Scene.h"
#include "levels/GameLevelSystem.h"
#include "levels/objects/GameLevelEntrance.h"
#include "screens/profile/RoleProfileView.h"
#include "support/WholeGame.h"
#include "ui/GameEvents.h"
#include "ui/rebirth/RebirthLoadingView.h"

namespace Ashvane {
namespace {

using testing::ElementsAre;
using ViewId = ViewFactory::ViewId;

class SceneLoadSystemTest : public testing::Test, public Engine::Tracked {
protected:
    static constexpr int Hub = 1000, Landing = 10201;

    SceneLoadSystemTest() {
        Scenes->AfterNewSceneLoadedEvent += Engine::Bind<&SceneLoadSystemTest::SeeScene>(*this);
        Scenes->AfterSetPlayerEvent += Engine::Bind<&SceneLoadSystemTest::SeeHero>(*this);
        Scenes->LoadFailedEvent += Engine::Bind<&SceneLoadSystemTest::SeeFailure>(*this);
        EventDispatcher<GameEvent::LevelLoadCompleted>::AddListener(Engine::Bind<&SceneLoadSystemTest::SeeEnd>(*this));
    }
    bool Finish(float seconds) {
        return Game.RunUntil([this] { return !Scenes->IsLoading(); }, seconds);
    }
    void EnterHub() {
        Levels->LoadInitialLevel(HomeBackMode::Normal);
        ASSERT_TRUE(Finish(5));
        ASSERT_TRUE(Game.RunUntil(HasControl, 5));
        Events.clear();
    }
    static std::string Scene() { return Engine::PerWorld<Engine::Scenes>().Current().Name(); }

    WholeGame Game;
    SceneLoadSystem* const Scenes = &*SystemController::SceneLoadSystem;
    GameLevelSystem* const Levels = &*SystemController::GameLevelSystem;
    std::vector<std::string> Events;

private:
    void SeeScene() { Events.push_back("scene"); }
    void SeeHero() { Events.push_back("hero"); }
    void SeeFailure() { Events.push_back("failure"); }
    void SeeEnd(const GameEvent::LevelLoadCompleted&) { Events.push_back("end"); }
};

TEST_F(SceneLoadSystemTest, TheFirstWayLeadsThroughTheDoorOfTheHub) {
    Levels->LoadInitialLevel(HomeBackMode::Normal);
    EXPECT_FALSE(Scenes->LoadLevel(Landing, false, {})) << "one change at a time";
    EXPECT_TRUE(Game.RunUntil([] { return Hero() != nullptr; }, 3));
    const RoomStartPoint& start = *Levels->CurrentRoom->StartPoint;
    EXPECT_LT(Engine::Distance(Hero()->Position(), start.BornPosition()), 0.3f);
    EXPECT_EQ(Hero()->Forward(), (Engine::Vector3{1, 0, 0}));
    const Engine::Transform& view = SystemController::CameraSystem->GetPlayerVirtualCamera()->GetTransform();
    const Engine::Vector3 firstView = view.Position();
    Game.World.Run(0.1f);
    EXPECT_LT(Engine::Distance(view.Position(), firstView), 0.6f) << "the picture glides over";
    EXPECT_TRUE(Finish(3));
    EXPECT_THAT(Events, ElementsAre("scene", "hero", "end"));
    EXPECT_EQ(Scene(), "Room_Hub");
    EXPECT_EQ(WholeGame::Panel(), ViewId::GameMain);
    EXPECT_TRUE(Game.RunUntil(HasControl, 3));
    EXPECT_LT(Engine::Distance(Hero()->Position(), start.GetTransform().Position()), 0.6f);
}

TEST_F(SceneLoadSystemTest, AProfileThatIsOpenedWhileTheHeroWalksInStays) {
    Levels->LoadInitialLevel(HomeBackMode::Normal);
    ASSERT_TRUE(Game.RunUntil([] { return WholeGame::Panel() == ViewId::GameMain; }, 10));
    RoleProfileView::Open();
    Game.World.Run(4);
    EXPECT_EQ(WholeGame::Panel(), ViewId::RoleProfile);
    SystemController::ViewSystem->BackPrePanel();
    EXPECT_EQ(WholeGame::Panel(), ViewId::GameMain);
    EXPECT_TRUE(HasControl());
}

TEST_F(SceneLoadSystemTest, AnExitAndTheProfileOpenedTogetherLeadIntoTheNextRoom) {
    Levels->LoadInitialLevel(HomeBackMode::Normal);
    ASSERT_TRUE(Game.RunUntil(IsInPlay, 10));
    RoleProfileView::Open();
    Levels->CurrentRoom->FollowUpLevelEntrances.front()->InvokeInteractiveEvent();
    Game.World.Run(0.5f);
    EXPECT_NE(WholeGame::Panel(), ViewId::RoleProfile);
    EXPECT_TRUE(Game.RunUntil(IsInPlay, 10));
}

TEST_F(SceneLoadSystemTest, ASavedRunGoesOnInAClearedRoomThatGaveNothing) {
    constexpr int Colonnade = 10301;
    SystemController::ArchiveSystem->GetNowUserArchive().LevelData = {
        .ChapterId = 1,
        .LevelIndex = 2,
        .NextRoomRewardCategory = int(Tables::PropCategory::InGame),
        .RoomID = Colonnade,
        .RoomReward = {-1, -1},
        .IsLevelPassed = true};
    ASSERT_TRUE(Levels->LoadLevelByArchive());
    ASSERT_TRUE(Finish(5));
    EXPECT_TRUE(Levels->CurrentRoom->IsCompleted);
    ASSERT_FALSE(Levels->CurrentRoom->FollowUpLevelEntrances.empty());
    for (const auto& exit : Levels->CurrentRoom->FollowUpLevelEntrances) {
        EXPECT_EQ(exit->Collider()->Enabled(), exit->ConnectRoom() != nullptr);
    }
}

TEST_F(SceneLoadSystemTest, HidingTheLoadingScreenEarlyStillLoadsTheScene) {
    Levels->LoadInitialLevel(HomeBackMode::Normal);
    EXPECT_TRUE(Game.RunUntil([] { return WholeGame::Panel() == ViewId::Loading; }, 1));
    EXPECT_FALSE(HasControl());
    SystemController::ViewSystem->Hide(ViewId::Loading);
    EXPECT_TRUE(HasControl());
    EXPECT_TRUE(Finish(1));
    Game.World.Run(2);
    EXPECT_THAT(Events, ElementsAre("scene", "hero", "end"));
    EXPECT_TRUE(Game.RunUntil(HasControl, 3)) << "he has stood up";
}

TEST_F(SceneLoadSystemTest, ARoomThatCannotBeLoadedLeavesTheOldOneStanding) {
    EnterHub();
    auto& room = const_cast<Tables::LevelRoom&>(Table().LevelRoomByID.At(Landing));
    room.SceneRes = "Nowhere";
    EXPECT_FALSE(Scenes->LoadLevel(Landing, false, {}));
    EXPECT_FALSE(Scenes->LoadLevel(77, false, {}));

    Game.Add("Ruin", "scene", R"({"objects": 7})");
    room.SceneRes = "Ruin";
    for (const bool fromHub : {true, false}) {
        Levels->CurGameLevelID = fromHub ? Hub : Landing;
        EXPECT_TRUE(Scenes->LoadLevel(Landing, false, {}));
        EXPECT_TRUE(Finish(10));
        EXPECT_THAT(std::exchange(Events, {}), ElementsAre("failure"));
        EXPECT_EQ(Scene(), "Room_Hub");
        EXPECT_TRUE(HasControl());
        EXPECT_TRUE(Hero()->Object().ActiveInHierarchy());
        EXPECT_EQ(WholeGame::Panel(), ViewId::GameMain);
    }
}

TEST_F(SceneLoadSystemTest, TheHeroJumpsOutOfTheHubAndFallsIntoTheNextRoom) {
    EnterHub();
    EXPECT_FALSE(SystemController::ArchiveSystem->GetNowUserArchive().IsNotFirstJump);
    Levels->LoadLevel({.LevelId = Landing, .EntranceDir = Tables::EntranceDir::LeftSide});
    EXPECT_TRUE(SystemController::ArchiveSystem->GetNowUserArchive().IsNotFirstJump);
    EXPECT_TRUE(Game.RunUntil([] { return !Hero()->Object().Active(); }, 1));
    EXPECT_FALSE(HasControl());
    EXPECT_TRUE(Finish(10));
    EXPECT_THAT(Events, ElementsAre("scene", "hero", "end"));
    EXPECT_EQ(Scene(), "Room_Landing");
    EXPECT_TRUE(Hero()->Object().Active());
    EXPECT_TRUE(Game.RunUntil(HasControl, 3));
}

TEST_F(SceneLoadSystemTest, ADeadHeroIsPlayedHomeByTheCat) {
    EnterHub();
    Hero()->Attribute().SetValue(AttributeType::CurrentHealth, 0);
    Levels->LoadInitialLevel(HomeBackMode::Reborn);
    EXPECT_FALSE(HasControl());
    EXPECT_TRUE(Game.RunUntil([] { return WholeGame::Panel() == ViewId::RebirthLoading; }, 6));
    EXPECT_TRUE(Finish(20));
    EXPECT_THAT(Events, ElementsAre("scene", "hero", "end"));
    EXPECT_EQ(Hero()->Attribute().GetValue(AttributeType::CurrentHealth),
              Hero()->Attribute().GetValue(AttributeType::MaxHealth));
    EXPECT_TRUE(Game.RunUntil(HasControl, 3));
    EXPECT_EQ(WholeGame::Panel(), ViewId::GameMain);
}

TEST_F(SceneLoadSystemTest, ADeadHeroIsHiddenInTheHubUntilHisBirth) {
    EnterHub();
    const Engine::Renderer& figure = *Hero()->Object().Below<Engine::Renderer>(true).front();
    Levels->LoadInitialLevel(HomeBackMode::Reborn);
    EXPECT_TRUE(Game.RunUntil([&] { return !figure.Enabled(); }, 20)) << "he stood there, vanished and was born";
    EXPECT_THAT(Events, ElementsAre("scene"));
    EXPECT_TRUE(Finish(4));
    EXPECT_TRUE(figure.Enabled());
}

TEST_F(SceneLoadSystemTest, ADeadHeroTouchesNothingInTheHubBeforeTheRebirth) {
    EnterHub();
    const auto film = [] { return Engine::FindRoot("Things")->Find("StoryTrigger"); };
    const Engine::Vector3 lookout = film()->GetTransform().Position();
    Levels->LoadInitialLevel(HomeBackMode::Reborn);
    EXPECT_TRUE(Game.RunUntil([this] { return !Events.empty(); }, 10));
    Hero()->SetPosition(lookout);  // the hero died at the same coordinates in another room
    EXPECT_TRUE(Finish(20));
    Game.World.Run(10);
    EXPECT_TRUE(film()->Active()) << "it was played under the screen of his death";
}

TEST_F(SceneLoadSystemTest, AHeroWhoDiesDuringAChangeOfScenesIsRebornAfterIt) {
    EnterHub();
    Levels->LoadInitialLevel(HomeBackMode::Normal);
    SystemController::LocalPlayerSystem->OnLocalPlayerDeadEnd(*Hero());
    EXPECT_TRUE(Finish(5));
    EXPECT_TRUE(Game.RunUntil([] { return WholeGame::Panel() == ViewId::RebirthLoading; }, 6));
}

TEST_F(SceneLoadSystemTest, ARebirthScreenThatIsHiddenEarlyLetsTheHeroRise) {
    EnterHub();
    Levels->LoadInitialLevel(HomeBackMode::Reborn);
    EXPECT_TRUE(Game.RunUntil([] { return WholeGame::Panel() == ViewId::RebirthLoading; }, 6));
    SystemController::ViewSystem->Hide(ViewId::RebirthLoading);
    EXPECT_TRUE(Finish(4));
    EXPECT_THAT(Events, ElementsAre("scene", "hero", "end"));
    EXPECT_TRUE(Game.RunUntil(HasControl, 3));
}

TEST_F(SceneLoadSystemTest, TheBallBeginsWhereTheHeroLiesOnEverySizeOfScreen) {
    EnterHub();
    for (const auto& [width, height] : {std::pair(1280, 720), {2400, 1080}, {900, 600}, {960, 1080}}) {
        Engine::PerWorld<Engine::InputState>().Width = width;
        Engine::PerWorld<Engine::InputState>().Height = height;
        SystemController::ViewSystem->Show(ViewId::RebirthLoading);
        const auto& view = static_cast<const RebirthLoadingView&>(*SystemController::ViewSystem->NowPanel());
        const Engine::Camera& camera = *SystemController::CameraSystem->GetPlayerCamera();
        const Engine::Vector3 pixel = camera.WorldToScreen(Hero()->Position());
        const Engine::Vector2 hero{(pixel.x / float(width) - 0.5f) * Engine::CanvasSize().x,
                                   (pixel.y / float(height) - 0.5f) * Engine::CanvasSize().y};
        EXPECT_LT(Engine::Distance(view.PlayerTrans->AnchoredPosition, hero + Engine::Vector2{22, 20}), 0.1f);
        SystemController::ViewSystem->Show(ViewId::GameMain);
    }
}

}  // namespace
}  // namespace Ashvane
