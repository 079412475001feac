#include "battle/InputSystem.h"
#include "battle/MonsterSpawnSystem.h"
#include "core/assets/AddressableUtility.h"
#include "data/ArchiveSystem.h"
#include "data/DataTableSystem.h"
#include "engine/scene/Objects.h"
#include "levels/GameLevelRoom.h"
#include "levels/GameLevelSystem.h"
#include "levels/LevelRoomMonsterDebugger.h"
#include "levels/objects/GameLevelEntrance.h"
#include "ui/SceneLoadSystem.h"
#include "ui/WholeGame.h"

namespace Ashvane {
namespace {

using ViewId = ViewFactory::ViewId;

class RoomLifeTest : public testing::Test {
protected:
    static constexpr int Hub = 1000, Landing = 10201, Vault = 10601, Ring = 11301, WardensRoom = 40401, Rest = 40501;

    GameLevelRoom& Enter(int room) {
        EXPECT_TRUE(Levels.LoadLevelByGm(room));
        EXPECT_TRUE(Game.RunUntil([] { return WholeGame::Panel() == ViewId::GameMain && HasControl(); }, 20));
        return *Levels.CurrentRoom;
    }
    static bool HasControl() { return SystemController::InputSystem->GetPlayerControlState(); }
    static int Monsters() { return int(SystemController::MonsterSpawnSystem->AllMonsters().size()); }
    static bool IsShown(const char* screen) {
        const Engine::SceneObject* const view = Engine::FindRoot("StaticCanvas")->Child(screen);
        return view != nullptr && view->Active();
    }

    WholeGame Game;
    GameLevelSystem& Levels = *SystemController::GameLevelSystem;
};

TEST_F(RoomLifeTest, NobodyComesAnyMoreWhenAFightIsBrokenOff) {
    GameLevelRoom& room = Enter(Ring);
    room.StartGenerateMonster(true);
    EXPECT_TRUE(Game.RunUntil([] { return Monsters() > 0; }, 10));
    Game.World.Run(0.5f);  // the next ones have announced themselves
    EXPECT_TRUE(IsShown("ChallengeCountDown"));
    room.OnRoomChanged();
    Game.World.Run(5);
    EXPECT_EQ(Monsters(), 0);
    EXPECT_FALSE(IsShown("ChallengeCountDown"));
}

TEST_F(RoomLifeTest, AChallengeEndsWithTheHero) {
    Enter(Ring).StartGenerateMonster(true);
    EXPECT_TRUE(Game.RunUntil([] { return IsShown("ChallengeCountDown"); }, 2));
    Levels.LoadInitialLevel(HomeBackMode::Reborn);
    Game.World.Run(0.2f);
    EXPECT_FALSE(IsShown("ChallengeCountDown"));
}

TEST_F(RoomLifeTest, WhoeverComesIntoASceneThatIsNoRoomGoesBackToTheHub) {
    Enter(Vault);
    Game.Add("Ruin", "scene", R"({"objects": [{"name": "Stone"}]})");
    auto& row = const_cast<Tables::LevelRoom&>(SystemController::DataTableSystem->Table().LevelRoomByID.At(Landing));
    row.SceneRes = "Ruin";
    EXPECT_TRUE(Levels.LoadLevel({.LevelId = Landing}));
    EXPECT_TRUE(Game.RunUntil([this] { return Levels.CurGameLevelID == Hub && HasControl(); }, 20));
    EXPECT_EQ(WholeGame::Panel(), ViewId::GameMain);
}

TEST_F(RoomLifeTest, ASavedRunWhoseSceneIsGoneBeginsAnew) {
    auto& row = const_cast<Tables::LevelRoom&>(SystemController::DataTableSystem->Table().LevelRoomByID.At(Landing));
    row.SceneRes = "Nowhere";
    SystemController::ArchiveSystem->GetNowUserArchive().LevelData = {
        .ChapterId = 1, .LevelIndex = 1, .RoomID = Landing};
    EXPECT_TRUE(Levels.LoadLevelByArchive());
    EXPECT_TRUE(Game.RunUntil([this] { return Levels.CurGameLevelID == Hub && HasControl(); }, 10));
}

TEST_F(RoomLifeTest, WhereNothingIsToBeFoughtOrTakenTheExitsAreOpen) {
    const int crystal = SystemController::DataTableSystem->Table().PropByType.Find(Tables::PropType::BloodCrystal)->ID;
    const Arhive::Level challengeWithoutStone{.ChapterId = 1, .LevelIndex = 3, .RoomID = Ring, .RoomReward = {-1, -1}},
        restWithReward{.ChapterId = 3, .LevelIndex = 3, .RoomID = Rest, .RoomReward = {crystal, 0}};
    for (Arhive::Level level : {challengeWithoutStone, restWithReward}) {
        level.NextRoomRewardCategory = int(Tables::PropCategory::InGame);
        SystemController::ArchiveSystem->GetNowUserArchive().LevelData = level;
        EXPECT_TRUE(Levels.LoadLevelByArchive());
        EXPECT_TRUE(Game.RunUntil([] { return !SystemController::SceneLoadSystem->IsLoading(); }, 10));
        EXPECT_TRUE(std::ranges::any_of(Levels.CurrentRoom->FollowUpLevelEntrances, [](const auto& exit) {
            return exit->Collider()->Enabled();
        })) << level.RoomID;
    }
}

TEST_F(RoomLifeTest, AClearedRoomIsSavedWithTheWishesOfTheHero) {
    constexpr int BoltWish = 51101;
    Arhive::ArchiveData& save = SystemController::ArchiveSystem->GetNowUserArchive();
    save.LevelData = {.ChapterId = 1, .LevelIndex = 1, .RoomID = Landing};
    save.OwnedAbilities = {{.ID = BoltWish, .Level = 2, .Quality = 3}};
    EXPECT_TRUE(Levels.LoadLevelByArchive());
    EXPECT_TRUE(Game.RunUntil([] { return Monsters() > 0 && HasControl(); }, 20));
    save.OwnedAbilities.clear();
    EXPECT_TRUE(Game.RunUntil(
        [&] {
            LevelRoomMonsterDebugger::KillAllMonster();
            return save.LevelData->IsLevelPassed;
        },
        60));
    EXPECT_EQ(save.LevelData->TotalPassedRooms, 1);
    ASSERT_EQ(save.OwnedAbilities.size(), 1u);
    EXPECT_EQ(save.OwnedAbilities[0].Level, 2);
    EXPECT_EQ(save.OwnedAbilities[0].Quality, 3);
}

TEST_F(RoomLifeTest, AnExitThatFailsLeavesTheHeroAsBefore) {
    Enter(Vault).OnRoomRewardAcquired();
    GameLevelEntrance& exit = *Levels.CurrentRoom->FollowUpLevelEntrances.front();
    const_cast<Tables::LevelRoom*>(exit.ConnectRoom())->SceneRes = "Nowhere";
    exit.InvokeInteractiveEvent();
    Game.World.Run(0.5f);
    EXPECT_TRUE(HasControl());
    EXPECT_FALSE(SystemController::LocalPlayerSystem->GetPlayerRole()->HasAnyTag(ActorTag::Transparency));
}

TEST_F(RoomLifeTest, ARunThatWasWonEndsInTheHub) {
    SystemController::ArchiveSystem->GetNowUserArchive().LevelData = {
        .ChapterId = 3, .LevelIndex = 8, .RoomID = WardensRoom, .IsLevelPassed = true};
    EXPECT_TRUE(Levels.LoadLevelByArchive());
    EXPECT_TRUE(Game.RunUntil([this] { return Levels.CurGameLevelID == WardensRoom; }, 10));
    EXPECT_TRUE(Game.RunUntil([this] { return Levels.CurGameLevelID == Hub && HasControl(); }, 20));
    EXPECT_EQ(WholeGame::Panel(), ViewId::GameMain);
    EXPECT_FALSE(IsShown("BossKilledSentence"));
}

TEST_F(RoomLifeTest, WhoeverLeavesBesideSomethingElseToUseCanFightInTheNextRoom) {
    Enter(Vault).OnRoomRewardAcquired();
    GameLevelEntrance& exit = *Levels.CurrentRoom->FollowUpLevelEntrances.front();
    const Engine::Vector3 door = exit.Collider()->WorldBounds().Center;
    AddressableUtility::GetGameObject("RestartFire", {door.x, 0, door.z}, {});
    Game.World.Run(0.1f);
    SystemController::LocalPlayerSystem->GetPlayerRole()->SetPosition({door.x, 0, door.z});
    Game.World.Run(0.1f);
    EXPECT_TRUE(IsShown("GameMain/InputControl/InteractiveStage"));
    exit.InvokeInteractiveEvent();
    EXPECT_TRUE(Game.RunUntil([this] { return Levels.CurGameLevelID != Vault && HasControl(); }, 20));
    EXPECT_FALSE(IsShown("GameMain/InputControl/InteractiveStage"));
}

}  // namespace
}  // namespace Ashvane
