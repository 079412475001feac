#include "levels/objects/GameLevelEntrance.h"

#include "battle/FightingGround.h"
#include "core/systems/SystemController.h"
#include "data/ArchiveSystem.h"
#include "engine/scene/Objects.h"
#include "levels/GameLevelSystem.h"
#include "plugins/rules/AdLogicManager.h"
#include "plugins/rules/AdLogicModel.h"
#include "plugins/simulated/SimulatedAds.h"
#include "support/WholeGame.h"
#include "ui/SceneLoadSystem.h"

namespace Ashvane {
namespace {

constexpr int Rest = 40501;

// There is only one kind of meta reward, so such an exit has no other reward to offer.
TEST(GameLevelEntranceTest, AVideoIsShownOnlyWhereItBringsAnotherReward) {
    using Tables::PropCategory;
    WholeGame game;
    Plexor::SimulatedAds::PassUnwatched();
    Arhive::ArchiveData& save = SystemController::ArchiveSystem->GetNowUserArchive();
    save.IsArtemisStyleChoose = true;
    for (const PropCategory category : {PropCategory::InGame, PropCategory::Meta}) {
        SCOPED_TRACE(int(category));
        save.LevelData = {.ChapterId = 3, .LevelIndex = 3, .NextRoomRewardCategory = int(category), .RoomID = Rest};
        ASSERT_TRUE(SystemController::GameLevelSystem->LoadLevelByArchive());
        ASSERT_TRUE(game.RunUntil([] { return !SystemController::SceneLoadSystem->IsLoading(); }, 10));
        const auto films = [] {
            return Halvexkit::AdLogicModel::Instance().GetRewardedVideoWatchCount(
                Halvexkit::RewardedVideoPositionEnum::E_RefreshLevelEntrance);
        };
        const int filmsBefore = films();
        int changes = 0;
        const GameLevelRoom& room = *CurrentRoom();
        const auto hasReward = [](const auto& one) { return one->RelatedRewardData.IsValid(); };
        GameLevelEntrance& exit = **std::ranges::find_if(room.FollowUpLevelEntrances, hasReward);
        exit.SetTriggered(true);
        save.IsArtemisStyleChoose = false;
        EXPECT_FALSE(exit.HasExtraEvent()) << "films are offered once the style is chosen";
        save.IsArtemisStyleChoose = true;
        ASSERT_TRUE(exit.HasExtraEvent());
        for (int film = 0; film < 10; ++film) {
            EXPECT_TRUE(game.RunUntil([] { return Halvexkit::AdLogicManager::Instance().IsRewardVideoReady(); }, 5));
            const LevelReward before = exit.RelatedRewardData;
            exit.InvokeExtraInteractiveEvent();
            game.World.Run(0.1f);
            const auto showsGod = [](const auto& one) { return one->RelatedRewardData.SecondaryID != 0; };
            EXPECT_EQ(std::ranges::count_if(room.FollowUpLevelEntrances, showsGod), int(room.GeneratedGods.size()))
                << "a god whose reward was replaced can come again";
            changes += exit.RelatedRewardData == before ? 0 : 1;
        }
        exit.SetTriggered(false);
        EXPECT_EQ(changes, category == PropCategory::InGame ? 10 : 0);
        EXPECT_EQ(films() - filmsBefore, changes);
    }
}

TEST(GameLevelEntranceTest, AnExitWithoutANextRoomStaysClosed) {
    FightingGround ground;
    GameLevelRoom& room = Engine::CreateObject("Room").Add<GameLevelRoom>();
    room.LevelData = &Table().LevelRoomByID.At(Rest);
    for (const auto* const next : {static_cast<const Tables::LevelRoom*>(nullptr), room.LevelData}) {
        Engine::SceneObject& object = Engine::CreateObject("Exit");
        object.Add<Engine::BoxCollider>();
        auto& exit = object.Add<GameLevelEntrance>();
        EXPECT_EQ(exit.nextRoomStartPointDir, Tables::EntranceDir::RightSide) << "unless its author has chosen one";
        exit.SetRelatedLevelInfo(room, next, {});
        exit.BecomeEffective(true);
        EXPECT_EQ(exit.Collider()->Enabled(), next != nullptr);
    }
}

}  // namespace
}  // namespace Ashvane
