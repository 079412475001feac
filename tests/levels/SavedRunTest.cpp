#include <filesystem>

#include "abilities/GodWishDirector.h"
#include "core/helpers/GlobalDefine.h"
#include "data/ArchiveSystem.h"
#include "data/DataTableSystem.h"
#include "engine/files/Files.h"
#include "engine/scene/Objects.h"
#include "engine/ui/Text.h"
#include "levels/GameLevelRoom.h"
#include "levels/GameLevelSystem.h"
#include "levels/objects/GameLevelEntrance.h"
#include "levels/objects/RewardObject.h"
#include "levels/traps/TrapBase.h"
#include "support/WholeGame.h"
#include "ui/SceneLoadSystem.h"

namespace Ashvane {
namespace {

using Tables::PropType;

// Tests how a saved run continues.
class SavedRunTest : public testing::Test {
protected:
    static constexpr int Colonnade = 10301, Cistern = 10306, Vault = 10601, Mural = 11201, BoltWish = 51101,
                         UnknownGod = 99;

    static Arhive::ArchiveData& Save() { return SystemController::ArchiveSystem->GetNowUserArchive(); }
    static Arhive::Reward Of(PropType type, int secondary = 0) {
        return {Table().PropByType.Find(type)->ID, secondary};
    }
    static Arhive::Level Cleared(int room, const Arhive::Reward& reward, Arhive::Vector3 place = {4, 0, 4}) {
        return {.ChapterId = 1,
                .LevelIndex = 3,
                .NextRoomRewardCategory = int(Tables::PropCategory::InGame),
                .RoomID = room,
                .RoomReward = reward,
                .IsLevelPassed = true,
                .DroppedRewards = {{reward, place}}};
    }
    void GoOn(const Arhive::Level& level) {
        Save().IsArtemisStyleChoose = true;  // so that the choice of the style doesn't open in the hub
        Save().LevelData = level;
        EXPECT_TRUE(Levels.LoadLevelByArchive());
        Game.World.Run(0.1f);
        EXPECT_TRUE(Game.RunUntil([] { return !SystemController::SceneLoadSystem->IsLoading() && HasControl(); }, 20));
        Game.World.Run(1);
    }
    template <class T> static std::vector<T*> All() {
        std::vector<T*> all;
        for (Engine::SceneObject* const root : Engine::PerWorld<Engine::Scenes>().Current().Roots()) {
            for (T* const one : root->Below<T>()) all.push_back(one);
        }
        return all;
    }
    // Whether there is an open exit, or an object whose use opens the exits.
    static bool IsAnythingToUse() {
        return std::ranges::any_of(All<InteractiveObject>(), [](InteractiveObject* object) {
            return object->Collider() != nullptr && object->Collider()->Enabled();
        });
    }

    WholeGame Game;
    GameLevelSystem& Levels = *SystemController::GameLevelSystem;
};

TEST_F(SavedRunTest, NothingThatADamagedSaveNamesIsADeadEnd) {
    const Arhive::Level mural{.ChapterId = 1,
                              .LevelIndex = 3,
                              .NextRoomRewardCategory = int(Tables::PropCategory::InGame),
                              .RoomID = Mural,
                              .RoomReward = {-1, -1}};
    Arhive::Level stoneToCome = mural, stoneThere = Cleared(Colonnade, Of(PropType::BlasphemyFlagstone, UnknownGod)),
                  nothingThere = Cleared(Colonnade, Of(PropType::BloodCrystal)), behindTheLast = mural,
                  noCategory = mural, wrongCategory = mural, wrongChapter = mural, longRun = mural;
    stoneToCome.RoomID = Vault;
    stoneToCome.RoomReward = Of(PropType::BlasphemyFlagstone, UnknownGod);
    nothingThere.DroppedRewards.clear();
    behindTheLast.ChapterId = 3, behindTheLast.LevelIndex = 99;
    noCategory.NextRoomRewardCategory = 0;
    wrongCategory.NextRoomRewardCategory = 7;
    wrongChapter.ChapterId = 8;
    longRun.LevelIndex = longRun.ChapterPassedRooms = std::numeric_limits<int>::max();
    for (const auto& [name, level] : {std::pair("a stone to come", stoneToCome),
                                      {"a stone that lies there", stoneThere},
                                      {"a reward that lies nowhere", nothingThere},
                                      {"a room behind the last one", behindTheLast},
                                      {"no category", noCategory},
                                      {"an unknown category", wrongCategory},
                                      {"an unknown chapter", wrongChapter},
                                      {"a run that never ends", longRun}}) {
        SCOPED_TRACE(name);
        GoOn(level);
        EXPECT_TRUE(IsAnythingToUse());
    }
}

TEST_F(SavedRunTest, ARunGoesOnWhenItsSaveLacksTheNextRooms) {
    Save().RoomGenData = {.ChapterID = 1, .BossRoomIndex = 9};
    GoOn(Cleared(Colonnade, Of(PropType::BloodCrystal)));
    EXPECT_EQ(Levels.CurGameLevelID, Colonnade) << "the run has ended";
    EXPECT_TRUE(Levels.CurrentRoom->LeadsOn());
}

TEST_F(SavedRunTest, ASaveWithADeadOrUnknownHeroGivesALivingOne) {
    Save().NowRoleId = 77;
    Save().RolesGameplayData = {{.RoleId = GlobalDefine::FelixID, .CurrentHealth = -3, .MaxHealth = 50}};
    Save().OwnedAbilities = {{BoltWish, std::numeric_limits<int>::max(), -1}};
    GoOn(Cleared(Colonnade, Of(PropType::BloodCrystal)));
    ASSERT_NE(Hero(), nullptr);
    EXPECT_EQ(Hero()->RoleID(), GlobalDefine::FelixID);
    EXPECT_GT(Hero()->Attribute().GetValue(AttributeType::CurrentHealth), 0);
    EXPECT_EQ(Hero()->GodWish().GetOwned().size(), 1u);
}

TEST_F(SavedRunTest, SavedPositionsOffTheFloorAreReplaced) {
    Save().RolePosition = {500, 0, 500};
    GoOn(Cleared(Colonnade, Of(PropType::RemouldHammer), {-500, 0, std::numeric_limits<float>::quiet_NaN()}));
    const Engine::Vector3 before = Hero()->Position();
    Hero()->TranslatePosition({0.5f, 0, 0});
    Hero()->TranslatePosition({0, 0, 0.5f});
    EXPECT_GT(Engine::Distance(before, Hero()->Position()), 0.1f);
    const std::vector<RewardObject*> rewards = All<RewardObject>();
    ASSERT_EQ(rewards.size(), 1u);
    EXPECT_LT(Engine::Distance(before, rewards.front()->GetTransform().Position()), 10);
}

TEST_F(SavedRunTest, InAClearedRoomTheHeroAndTheRewardAreWhereTheyWere) {
    Save().RolePosition = {2, 0, 1};
    GoOn(Cleared(Colonnade, Of(PropType::RemouldHammer), {4, 0, 3}));
    EXPECT_LT(Engine::Distance(Hero()->Position(), {2, 0, 1}), 0.5f);
    const std::vector<RewardObject*> rewards = All<RewardObject>();
    ASSERT_EQ(rewards.size(), 1u);
    const Engine::Vector3 place = rewards.front()->GetTransform().Position();
    EXPECT_LT(Engine::Distance({place.x, 0, place.z}, {4, 0, 3}), 0.1f);
    const Engine::Collider& exit = *Levels.CurrentRoom->FollowUpLevelEntrances.front()->Collider();
    EXPECT_FALSE(exit.Enabled());
    Levels.CurrentRoom->OnRoomRewardAcquired();
    EXPECT_TRUE(exit.Enabled());
}

TEST_F(SavedRunTest, ARoomCountsOnceHoweverOftenTheRunIsResumedThere) {
    const Arhive::Level mural{.ChapterId = 1,
                              .LevelIndex = 3,
                              .NextRoomRewardCategory = int(Tables::PropCategory::InGame),
                              .ChapterPassedRooms = 3,
                              .TotalPassedRooms = 3,
                              .RoomID = Mural,
                              .RoomReward = {-1, -1}};
    GoOn(mural);
    EXPECT_EQ(Save().LevelData->TotalPassedRooms, 3);
    EXPECT_EQ(Levels.CurrentRoom->FollowUpLevelIndex, 4);
}

TEST_F(SavedRunTest, TrapsOfAClearedRoomStayQuiet) {
    GoOn(Cleared(Cistern, Of(PropType::BloodCrystal)));
    const std::vector<TrapBase*> traps = All<TrapBase>();
    EXPECT_FALSE(traps.empty());
    for (const TrapBase* const trap : traps) EXPECT_FALSE(trap->TriggerDetector->Object().Active());
}

TEST_F(SavedRunTest, ATipTellsThePlayerWhenSavingFails) {
    GoOn(Cleared(Cistern, Of(PropType::BloodCrystal)));
    const std::string file = Engine::Files::Path(Engine::Files::Folder::Persistent, "archive.dat");
    std::filesystem::remove(file);
    std::filesystem::create_directories(file + "/in the way");
    SystemController::ArchiveSystem->SaveArchive();
    Game.World.Run(0.2f);
    const Engine::SceneObject* const tip = Engine::FindRoot("StaticCanvas")->Child("CommonTips");
    ASSERT_NE(tip, nullptr);
    EXPECT_EQ(tip->Child("View/Text_Content")->Get<Engine::Text>()->Content, "Your progress can't be saved!");
}

}  // namespace
}  // namespace Ashvane
