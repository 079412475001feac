#include "ui/MeetBossDirector.h"

#include "actors/MonsterActor.h"
#include "battle/MonsterSpawnSystem.h"
#include "cameras/CameraSystem.h"
#include "data/DataTableSystem.h"
#include "engine/behaviour/Blackboard.h"
#include "engine/behaviour/TreeOwner.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/render/Camera.h"
#include "engine/scene/Objects.h"
#include "levels/GameLevelRoom.h"
#include "levels/GameLevelSystem.h"
#include "support/WholeGame.h"
#include "ui/ClickableGraphic.h"

namespace Ashvane {
namespace {

class MeetBossTest : public testing::Test {
protected:
    static constexpr int Hub = 1000, WardensRoom = 40401, Warden = 409, LastChapter = 3;

    void Enter(int room) {
        GameLevelSystem& levels = *SystemController::GameLevelSystem;
        levels.CurChapterID = LastChapter;
        levels.CurrentRoom = &Engine::CreateObject("@Gameplay").Add<GameLevelRoom>();
        levels.CurrentRoom->LevelData = &Table().LevelRoomByID.At(room);
    }
    // The boss's tree notes there when the skills that it has chosen will be ready again.
    static bool HasChosenSkill() {
        const MonsterActor& boss = *SystemController::MonsterSpawnSystem->AllMonsters().at(0);
        return !boss.GetBehaviorTree().Variables().Get<std::map<std::string, float>>("Cooling").empty();
    }

    WholeGame Game;
};

TEST_F(MeetBossTest, TheViewGoesToTheBossAndComesBack) {
    const PlayerActor& hero = Game.AddHero({});
    Enter(WardensRoom);
    const Engine::VirtualCamera& camera = *SystemController::CameraSystem->GetPlayerVirtualCamera();
    const auto seen = [&] { return camera.GetTransform().Position() - camera.FollowOffset; };
    const Engine::Quaternion rotation = camera.GetTransform().Rotation();
    EXPECT_TRUE(MeetBossDirector::CheckBossDrama());
    Game.World.Run(1);
    EXPECT_TRUE(HasControl()) << "he isn't there yet";

    SystemController::MonsterSpawnSystem->SpawnMonster(Warden, {8, 0, 6}, {}, false, false);
    EXPECT_TRUE(Game.RunUntil([] { return !HasControl(); }, 5));
    EXPECT_TRUE(Game.RunUntil([&] { return Engine::Distance(seen(), {8, hero.Position().y, 6}) < 0.3f; }, 4));
    EXPECT_EQ(camera.GetTransform().Rotation(), rotation);
    EXPECT_FALSE(HasControl());
    EXPECT_TRUE(Game.RunUntil([] { return WholeGame::Panel() == ViewFactory::ViewId::PaintingDialog; }, 4));
    const Engine::Camera& lens = *SystemController::CameraSystem->GetPlayerCamera();
    EXPECT_LT(lens.ShownFieldOfView(), lens.FieldOfView * 0.7f) << "he is seen from close by";
    while (WholeGame::Panel() == ViewFactory::ViewId::PaintingDialog) {  // the dialogue goes on
        const Engine::SceneObject& dialog = SystemController::ViewSystem->NowPanel()->Root;
        dialog.Child("FullScreenClickable")->Get<ClickableGraphic>()->OnClicked.Raise();
    }
    EXPECT_FALSE(HasControl());
    EXPECT_FALSE(HasChosenSkill()) << "the boss waits for the hero";
    EXPECT_TRUE(Game.RunUntil(HasControl, 6));
    EXPECT_EQ(camera.Follow, &hero.GetTransform());
    EXPECT_EQ(WholeGame::Panel(), ViewFactory::ViewId::GameMain);
    Game.World.Run(1);
    EXPECT_LT(Engine::Distance(seen(), hero.Position()), 0.3f);
    EXPECT_EQ(lens.ShownFieldOfView(), lens.FieldOfView);
    EXPECT_TRUE(HasChosenSkill());
}

TEST_F(MeetBossTest, RoomsWithoutABossShowNoEntrance) {
    EXPECT_FALSE(MeetBossDirector::CheckBossDrama());
    Enter(Hub);
    EXPECT_FALSE(MeetBossDirector::CheckBossDrama());
}

TEST_F(MeetBossTest, ARoomThatEndsBeforeTheBossComesLeavesControl) {
    Game.AddHero({});
    Enter(WardensRoom);
    MeetBossDirector::CheckBossDrama();
    Game.World.Run(0.5f);
    Engine::Destroy(CurrentRoom()->Object());
    Game.World.Run(0.5f);
    EXPECT_TRUE(HasControl());
    EXPECT_EQ(WholeGame::Panel(), ViewFactory::ViewId::Login) << "what came meanwhile stays";
}

}  // namespace
}  // namespace Ashvane
