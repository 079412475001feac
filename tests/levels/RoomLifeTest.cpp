#include "abilities/AbilityDescriptor.h"
#include "abilities/AbilityDirector.h"
#include "abilities/DashDirector.h"
#include "abilities/GodWishDirector.h"
#include "battle/MonsterSpawnSystem.h"
#include "combat/bullets/Bullet.h"
#include "core/assets/AddressableUtility.h"
#include "data/ArchiveSystem.h"
#include "data/DataTableSystem.h"
#include "engine/animation/Animator.h"
#include "engine/animation/StateMachine.h"
#include "engine/assets/Held.h"
#include "engine/audio/AudioSource.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/codec/Base64.h"
#include "engine/files/Settings.h"
#include "engine/loop/Time.h"
#include "engine/net/RecordingTransport.h"
#include "engine/scene/Objects.h"
#include "kit/protocol/Messages.h"
#include "kit/protocol/schema/ashvane_bi.pb.h"
#include "kit/protocol/schema/bi.pb.h"
#include "kit/services/analytics/BIManager.h"
#include "levels/GameLevelRoom.h"
#include "levels/GameLevelSystem.h"
#include "levels/GameLevelSystemDefine.h"
#include "levels/LevelRoomMonsterDebugger.h"
#include "levels/objects/GameLevelEntrance.h"
#include "levels/run/GameDataHandleSystem.h"
#include "sounds/AudioSystem.h"
#include "support/WholeGame.h"
#include "ui/SceneLoadSystem.h"

namespace Ashvane {
namespace {

using ViewId = ViewFactory::ViewId;

class RoomLifeTest : public testing::Test, public Engine::Tracked {
public:
    void HearBegin(const GameEvent::EncounterBattleBegin&) { Fights += "begins "; }
    void HearEnd(const GameEvent::EncounterBattleEnd&) { Fights += "ends "; }
    void HearCompleted(const GameEvent::LevelCompleted&) { Fights += "completed "; }

protected:
    static constexpr int Hub = 1000, Landing = 10201, Vault = 10601, Spring = 10901, Mural = 11201, Ring = 11301,
                         BronzeMarket = 21001, WardensRoom = 40401, Rest = 40501, BoltWish = 51101, SlagWish = 53301,
                         ZeusStone = 101;

    RoomLifeTest() {
        EventDispatcher<GameEvent::EncounterBattleBegin>::AddListener(Engine::Bind<&RoomLifeTest::HearBegin>(*this));
        EventDispatcher<GameEvent::EncounterBattleEnd>::AddListener(Engine::Bind<&RoomLifeTest::HearEnd>(*this));
        EventDispatcher<GameEvent::LevelCompleted>::AddListener(Engine::Bind<&RoomLifeTest::HearCompleted>(*this));
    }
    GameLevelRoom& Enter(int room) {
        EXPECT_TRUE(Levels.LoadLevelByGm(room));
        return Arrive();
    }
    GameLevelRoom& GoTo(int room, Tables::EntranceDir side = Tables::EntranceDir::RightSide) {
        EXPECT_TRUE(Levels.LoadLevel({.LevelId = room, .EntranceDir = side}));
        return Arrive();
    }
    GameLevelRoom& Arrive() {
        EXPECT_TRUE(Game.RunUntil([] { return !SystemController::SceneLoadSystem->IsLoading(); }, 20));
        EXPECT_TRUE(Game.RunUntil(IsInPlay, 5));
        return *Levels.CurrentRoom;
    }
    // Enters another room, where a story that is still playing ends.
    bool IsTold(int drama) {
        Enter(Vault);
        return SystemController::GameDataHandleSystem->GamePlay.GetDramaArchiveById(drama) != nullptr;
    }
    static int Monsters() { return int(SystemController::MonsterSpawnSystem->AllMonsters().size()); }
    static bool IsShown(const char* screen) {
        const Engine::SceneObject* const view = Engine::FindRoot("StaticCanvas")->Child(screen);
        return view != nullptr && view->Active();
    }

    static void TellWithoutConditions(int drama) {
        const_cast<Tables::Drama&>(Table().DramaByID.At(drama)).Conditions.clear();
    }

    static std::string_view FirstWords(int drama) {
        return Table().DramaSentenceByID.At(Table().DramaByID.At(drama).SentenceList[0]).Text;
    }
    static std::string Remark() {  // the words in the bubble that the player sees
        const Engine::SceneObject* const bubble = Engine::FindRoot("StaticCanvas")->Child("Monologue");
        const bool isSeen = bubble != nullptr && bubble->Active() && bubble->GetTransform().LocalScale().x > 0;
        return isSeen ? bubble->Child("Content/Text_Content")->Get<Engine::Text>()->Content : "";
    }

    Engine::RecordingTransport Servers;  // this transport never answers
    WholeGame Game;
    GameLevelSystem& Levels = *SystemController::GameLevelSystem;
    std::string Fights;  // the events of the rooms' fights
};

TEST_F(RoomLifeTest, LeavingAFightStopsItsMonstersAndItsCountdown) {
    GameLevelRoom& room = Enter(Ring);
    room.StartGenerateMonster(true);
    EXPECT_TRUE(Game.RunUntil([] { return Monsters() > 0; }, 10));
    Game.World.Run(0.5f);  // the effects of the next monsters are playing
    EXPECT_TRUE(IsShown("ChallengeCountDown"));
    room.OnRoomChanged();
    Game.World.Run(5);
    EXPECT_EQ(Monsters(), 0);
    EXPECT_FALSE(IsShown("ChallengeCountDown"));
}

TEST_F(RoomLifeTest, ADeathEndsTheCountdownOfAChallenge) {
    Enter(Ring).StartGenerateMonster(true);
    EXPECT_TRUE(Game.RunUntil([] { return IsShown("ChallengeCountDown"); }, 2));
    Levels.LoadInitialLevel(HomeBackMode::Reborn);
    Game.World.Run(0.2f);
    EXPECT_FALSE(IsShown("ChallengeCountDown"));
}

TEST_F(RoomLifeTest, AChallengeWonInTimeGivesOneRewardMore) {
    const Tables::Table& table = Table();
    const LevelReward ofZeus{table.PropByType.Find(Tables::PropType::BlasphemyFlagstone), ZeusStone};
    auto& rules = const_cast<Tables::MonsterGenAlgorithm&>(
        table.MonsterGenAlgorithmByID.At(table.LevelRoomByID.At(Ring).MonsterGenAlgorithmID));
    for (const bool isWon : {true, false}) {
        rules.ChallengeTimeLength = isWon ? 45 : 4;
        EXPECT_TRUE(Levels.LoadLevel({Ring, ofZeus}));
        GameLevelRoom& room = Arrive();
        const auto isOver = [&] {
            if (isWon) LevelRoomMonsterDebugger::KillAllMonster();
            return room.IsCompleted;
        };
        auto& stone = *Engine::FindRoot("StoneZeus")->Get<InteractiveObject>();
        Fights.clear();
        stone.InvokeInteractiveEvent();
        EXPECT_FALSE(stone.Collider()->Enabled());
        if (!isWon) EXPECT_FALSE(Game.RunUntil(isOver, 3.5f));
        EXPECT_TRUE(Game.RunUntil(isOver, isWon ? 30 : 1));
        Game.World.Run(0.2f);
        EXPECT_EQ(IsShown("CommonTips"), !isWon) << "it says that the time is up";
        Game.World.Run(3);  // the reward appears after the scan
        EXPECT_EQ(Monsters(), 0);
        EXPECT_EQ(Fights, "begins ends completed ");
        EXPECT_TRUE(stone.Collider()->Enabled()) << "the stone gives its wish now";
        room.OnRoomRewardAcquired();
        EXPECT_EQ(room.IsRewardAcquired(), !isWon);
    }
}

TEST_F(RoomLifeTest, PassedRoomsAreCountedPerRunAndPerChapter) {
    const auto& run = SystemController::ArchiveSystem->GetNowUserArchive().LevelData;
    const auto expect = [&](int chapter, int index, int passedInChapter, int passed) {
        EXPECT_EQ(Levels.CurChapterID, chapter);
        EXPECT_EQ(Levels.CurLevelIndex, index);
        EXPECT_EQ(run->ChapterPassedRooms, passedInChapter);
        EXPECT_EQ(run->TotalPassedRooms, passed);
        EXPECT_NE(run->NextRoomRewardCategory, 0) << "the exits are drawn from it again after a restart";
    };
    EXPECT_TRUE(Levels.LoadInitialLevel(HomeBackMode::Normal));
    Arrive();
    expect(1, 0, 0, 0);
    GoTo(Mural).FollowUpLevelIndex = 8;  // the next room is the last one of the chapter
    expect(1, 1, 1, 1);
    GoTo(Mural);
    expect(1, 8, 2, 2);
    GoTo(BronzeMarket);
    expect(2, 1, 1, 3);
    EXPECT_EQ(SystemController::GameDataHandleSystem->GamePlay.GetTargetIdLevelAccessTime(Mural), 2);
    Enter(Mural);
    expect(2, 2, 1, 3);  // a developer's jump doesn't count
    Levels.OnLevelFailure(0);
    Arrive();
    expect(1, 0, 0, 0);
}

TEST_F(RoomLifeTest, ASavedRunGoesOnAtTheNearestDoor) {
    std::vector<std::pair<Tables::EntranceDir, Engine::Vector3>> doors;
    for (const RoomStartPoint* const door : Enter(Vault).Object().Child("@StartPoint")->Below<RoomStartPoint>()) {
        doors.emplace_back(door->direction, door->GetTransform().Position());
    }
    ASSERT_GT(doors.size(), 1u);
    Arhive::ArchiveData& save = SystemController::ArchiveSystem->GetNowUserArchive();
    for (const auto& [side, place] : doors) {
        save.LevelData = {.ChapterId = 1, .LevelIndex = 3, .RoomID = Vault};
        save.RolePosition = {place.x, place.y, place.z};
        EXPECT_TRUE(Levels.LoadLevelByArchive());
        EXPECT_EQ(Arrive().StartPoint->direction, side);
    }
}

TEST_F(RoomLifeTest, TheHeroComesInThroughTheDoorThatTheExitLeadsTo) {
    Enter(Vault);
    for (const auto side : {Tables::EntranceDir::LeftSide, Tables::EntranceDir::RightSide}) {
        EXPECT_EQ(GoTo(Vault, side).StartPoint->direction, side);
    }
}

TEST_F(RoomLifeTest, AfterADeathTheHeroBeginsWithoutWishes) {
    constexpr int StoryOfADeath = 601;
    TellWithoutConditions(StoryOfADeath);
    Enter(Vault);
    const Tables::GodWish& wish = Table().GodWishByID.At(BoltWish);
    EXPECT_TRUE(Hero()->GodWish().Acquire(wish, 1, 1));
    Hero()->Attribute().SetValue(AttributeType::LeftReliveCount, 0);
    Hero()->ForceDie(false);
    EXPECT_TRUE(Game.RunUntil([this] { return Levels.CurGameLevelID == Hub && IsInPlay(); }, 20));
    EXPECT_TRUE(Hero()->GodWish().GetOwned().empty());
    EXPECT_EQ(Hero()->Attribute().GetValue(AttributeType::CurrentHealth),
              Hero()->Attribute().GetValue(AttributeType::MaxHealth));
    EXPECT_TRUE(IsTold(StoryOfADeath));
}

TEST_F(RoomLifeTest, ARestRoomOpensAfterBothRewardsAreTaken) {
    auto& row = const_cast<Tables::LevelRoom&>(Table().LevelRoomByID.At(Spring));
    row.InGameRewards = {Tables::PropType::BloodCrystal};
    const GameLevelRoom& room = Enter(Spring);
    std::vector<InteractiveObject*> rewards;
    for (Engine::SceneObject* const root : Engine::PerWorld<Engine::Scenes>().Current().Roots()) {
        std::ranges::copy_if(root->Below<InteractiveObject>(), std::back_inserter(rewards),
                             [](auto* object) { return dynamic_cast<GameLevelEntrance*>(object) == nullptr; });
    }
    ASSERT_EQ(rewards.size(), 2u) << "the spring and the crystal";
    for (InteractiveObject* const reward : rewards) {
        EXPECT_FALSE(room.FollowUpLevelEntrances.front()->Collider()->Enabled());
        reward->InvokeInteractiveEvent();
    }
    EXPECT_TRUE(room.FollowUpLevelEntrances.front()->Collider()->Enabled());
    Game.World.Run(0.5f);
    constexpr int StoryOfSprings = 801;
    EXPECT_TRUE(IsTold(StoryOfSprings));
}

TEST_F(RoomLifeTest, TheHealthLostInARoomIsReported) {
    using namespace Halvexkit::Network::API::Protocol;
    Engine::HttpTransport::Use(Servers);
    const GameLevelRoom& room = Enter(Vault);
    AttributeProperty& hero = Hero()->Attribute();
    hero.SetValue(AttributeType::MaxHealth, 100);
    hero.SetValue(AttributeType::CurrentHealth, 60);
    hero.SetValue(AttributeType::LeftReliveCount, hero.GetValue(AttributeType::LeftReliveCount) - 1);
    const auto lost = [] {  // the health in the last report of a room
        Halvexkit::BIManager::Instance().LocalBackupImmediately();
        const auto sent = Parse<CSendEvents>(Engine::Codec::FromBase64(Engine::Settings::Text("local_bi")).value());
        for (int i = sent->bi_events_size(); i-- > 0;) {
            const auto event = Parse<BiEventAshvane>(sent->bi_events(i).payload());
            if (event && event->has_level_info()) return int(event->level_info().delta_hp());
        }
        return -1;
    };
    room.SendDataWhenPlayerDie();
    EXPECT_EQ(lost(), 140) << "a life counts as the whole health";
    hero.SetValue(AttributeType::LeftReliveCount, 1);
    hero.SetValue(AttributeType::CurrentHealth, 0);
    Hero()->Internal_OnRealDead();
    EXPECT_EQ(lost(), 100) << "a life that the player gives up isn't lost in the fight";
}

TEST_F(RoomLifeTest, ASceneThatIsNoRoomLeadsBackToTheHub) {
    Enter(Vault);
    Game.Add("Ruin", "scene", R"({"objects": [{"name": "Stone"}]})");
    auto& row = const_cast<Tables::LevelRoom&>(Table().LevelRoomByID.At(Landing));
    row.SceneRes = "Ruin";
    EXPECT_TRUE(Levels.LoadLevel({.LevelId = Landing}));
    EXPECT_TRUE(Game.RunUntil([this] { return Levels.CurGameLevelID == Hub && HasControl(); }, 20));
    EXPECT_EQ(WholeGame::Panel(), ViewId::GameMain);
    EXPECT_GT(Hero()->Attribute().GetValue(AttributeType::CurrentHealth), 0);
}

TEST_F(RoomLifeTest, ASavedRunWhoseSceneIsGoneBeginsAnew) {
    auto& row = const_cast<Tables::LevelRoom&>(Table().LevelRoomByID.At(Landing));
    row.SceneRes = "Nowhere";
    SystemController::ArchiveSystem->GetNowUserArchive().LevelData = {
        .ChapterId = 1, .LevelIndex = 1, .RoomID = Landing};
    EXPECT_TRUE(Levels.LoadLevelByArchive());
    EXPECT_TRUE(Game.RunUntil([this] { return Levels.CurGameLevelID == Hub && HasControl(); }, 10));
}

TEST_F(RoomLifeTest, RoomsWithoutFightAndRewardHaveOpenExits) {
    const int crystal = Table().PropByType.Find(Tables::PropType::BloodCrystal)->ID;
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

TEST_F(RoomLifeTest, AClearedRoomIsSavedWithItsRewardAndTheHerosWishes) {
    constexpr int StoryOfClearedRooms = 501;
    TellWithoutConditions(StoryOfClearedRooms);
    Arhive::ArchiveData& save = SystemController::ArchiveSystem->GetNowUserArchive();
    const int crystal = Table().PropByType.Find(Tables::PropType::BloodCrystal)->ID;
    save.LevelData = {.ChapterId = 1, .LevelIndex = 1, .RoomID = Landing, .RoomReward = {crystal, 0}};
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
    ASSERT_EQ(save.LevelData->DroppedRewards.size(), 1u);
    EXPECT_EQ(save.LevelData->DroppedRewards[0].RewardProp.RewardPropId, crystal);
    EXPECT_LT(Distance(Hero()->Position(), {save.RolePosition.X, save.RolePosition.Y, save.RolePosition.Z}), 1);
    Game.World.Run(3);  // the slow motion of the last blow is over
    EXPECT_EQ(Engine::Time::Scale(), 1);
    EXPECT_TRUE(HasControl());
    EXPECT_TRUE(IsTold(StoryOfClearedRooms));
}

TEST_F(RoomLifeTest, OnlyRoomsEnteredThroughAnExitAreSavedAndNotDrawnAgain) {
    const Arhive::ArchiveData& save = SystemController::ArchiveSystem->GetNowUserArchive();
    Enter(BronzeMarket);  // a developer's jump
    EXPECT_EQ(Levels.CurChapterID, 2) << "the chapter with such rooms";
    EXPECT_NE(save.LevelData->RoomID, BronzeMarket);
    Levels.LoadInitialLevel(HomeBackMode::Normal);
    Arrive();
    EXPECT_EQ(save.RoomGenData->LastGenerateRoomRes, "");
    GoTo(Mural);
    EXPECT_EQ(save.LevelData->RoomID, Mural);
    EXPECT_EQ(save.LevelData->ChapterId, 1);
    EXPECT_EQ(save.LevelData->LevelIndex, 1);
    EXPECT_FALSE(save.LevelData->IsLevelPassed);
    EXPECT_EQ(save.LevelData->RoomReward.RewardPropId, -1);
    EXPECT_EQ(save.RoomGenData->LastGenerateRoomRes, "Room_Mural");
    const auto& counts = save.RoomGenData->GenerateRoomData;
    const auto mural = std::ranges::find(counts, int(Tables::LevelType::StoryLine), &Arhive::LevelRoomGen::LevelType);
    ASSERT_NE(mural, counts.end());
    EXPECT_EQ(mural->EnteredTimes, 1);
}

TEST_F(RoomLifeTest, TheHubShowsTheCityOnlyBeforeTheFirstRun) {
    for (const bool hasJumped : {false, true}) {
        SystemController::ArchiveSystem->GetNowUserArchive().IsNotFirstJump = hasJumped;
        SystemController::ArchiveSystem->GetNowUserArchive().IsArtemisStyleChoose = true;
        Levels.LoadInitialLevel(HomeBackMode::Normal);
        Arrive();
        EXPECT_FALSE(Levels.CurrentRoom->FollowUpLevelEntrances.front()->HasExtraEvent()) << "the gate shows no reward";
        std::vector<InteractiveObject*> stories;
        for (Engine::SceneObject* const root : Engine::PerWorld<Engine::Scenes>().Current().Roots()) {
            std::ranges::copy_if(root->Below<InteractiveObject>(), std::back_inserter(stories), [](auto* object) {
                return object->GetObjectType() == InteractiveObject::ObjectType::Trigger;
            });
        }
        ASSERT_EQ(stories.size(), hasJumped ? 0u : 1u);
        if (hasJumped) continue;
        stories.front()->SetTriggered(true);
        Game.World.Run(0.5f);
        EXPECT_FALSE(HasControl());
        EXPECT_TRUE(Game.RunUntil(IsInPlay, 60));
        EXPECT_TRUE(SystemController::ArchiveSystem->GetNowUserArchive().HasSeenFirstTimeDrama);
    }
}

TEST_F(RoomLifeTest, AHeroWhoWalksIntoTheHubsFireSlidesPastIt) {
    SystemController::ArchiveSystem->GetNowUserArchive().IsNotFirstJump = true;  // no story begins on the way
    SystemController::ArchiveSystem->GetNowUserArchive().IsArtemisStyleChoose = true;
    for (const Engine::Key aside : {Engine::Key::W, Engine::Key::D}) {
        Enter(Hub);
        Game.World.Press(Engine::Key::W);
        Game.World.Press(Engine::Key::D);
        Game.World.Run(2);
        EXPECT_LT(Hero()->Position().x, 0) << "the fire stands between the gates";
        Game.World.Lift(aside == Engine::Key::W ? Engine::Key::D : Engine::Key::W);
        EXPECT_TRUE(Game.RunUntil([] { return Hero()->Position().x > 3; }, 4)) << Hero()->Position().z;
        Game.World.Lift(aside);
    }
}

TEST_F(RoomLifeTest, TheHubForgetsHowManyLastingRewardsTheRunHadGiven) {
    auto& run = SystemController::ArchiveSystem->GetNowUserArchive().LevelData;
    run = {.TotalPassedRooms = -1, .MetaRewardAcquiredTimes = 5};
    Levels.LoadInitialLevel(HomeBackMode::Normal);
    Arrive();
    EXPECT_EQ(run->MetaRewardAcquiredTimes, 0);
}

TEST_F(RoomLifeTest, EachRewardOpensItsOwnChoice) {
    using enum Tables::PropType;
    Enter(Vault);
    Hero()->GodWish().AcquireUnchecked(Table().GodWishByID.At(BoltWish), 1, 1);
    const struct {
        LevelReward Reward;
        const char* Object;
        ViewId Screen;
    } cases[] = {{{Table().PropByType.Find(BlasphemyFlagstone), ZeusStone}, "StoneZeus", ViewId::AbilityChoose},
                 {{Table().PropByType.Find(IntensifyGuava)}, "RewardFruit", ViewId::AbilityIntensify},
                 {{Table().PropByType.Find(RemouldHammer)}, "RewardHammer", ViewId::HammerAbilityChoose}};
    for (const auto& [reward, object, screen] : cases) {
        EXPECT_TRUE(Levels.LoadLevel({Vault, reward}));
        const GameLevelRoom& room = Arrive();
        Engine::FindRoot(object)->Get<InteractiveObject>()->InvokeInteractiveEvent();
        EXPECT_TRUE(Game.RunUntil([&] { return WholeGame::Panel() == screen; }, 3)) << object;
        EXPECT_FALSE(room.FollowUpLevelEntrances.front()->Collider()->Enabled()) << "nothing is chosen yet";
        SystemController::ViewSystem->Show(ViewId::GameMain);
        SystemController::ViewSystem->BackPrePanel();
    }
}

TEST_F(RoomLifeTest, BehindTheExitsAreOtherGodsThanTheOneWhoseStoneLiesInTheRoom) {
    const Tables::Table& table = Table();
    for (const Tables::LevelRoom& row : table.LevelRoom) {
        auto& rewards = const_cast<Tables::LevelRoom&>(row);
        rewards.InGameRewards = rewards.MetaRewards = {Tables::PropType::BlasphemyFlagstone};
    }
    const LevelReward ofZeus{table.PropByType.Find(Tables::PropType::BlasphemyFlagstone), ZeusStone};
    const Arhive::Reward saved{ofZeus.RewardProp->ID, ZeusStone};
    std::array<std::set<int>, 2> shown;  // in a new room and in a restored one
    for (int time = 0; time < 8; time++) {
        const bool isRestored = time % 2 == 1;
        if (isRestored) {
            SystemController::ArchiveSystem->GetNowUserArchive().LevelData = {.ChapterId = 1,
                                                                              .LevelIndex = 3,
                                                                              .RoomID = Ring,
                                                                              .IsLevelPassed = true,
                                                                              .DroppedRewards = {{saved, {}}}};
        }
        EXPECT_TRUE(isRestored ? Levels.LoadLevelByArchive() : Levels.LoadLevel({Vault, ofZeus}));
        for (const auto& exit : Arrive().FollowUpLevelEntrances) {
            if (exit->RelatedRewardData.IsValid()) shown[isRestored].insert(exit->RelatedRewardData.SecondaryID);
        }
    }
    constexpr int AthenaStone = 102, HephaistosStone = 103;
    for (const auto& stones : shown) EXPECT_THAT(stones, testing::UnorderedElementsAre(AthenaStone, HephaistosStone));
}

TEST_F(RoomLifeTest, AFightWithoutARewardOpensTheExits) {
    Levels.LoadInitialLevel(HomeBackMode::Normal);
    Arrive();
    const GameLevelRoom& room = GoTo(Landing);
    const Engine::Collider& exit = *room.FollowUpLevelEntrances.front()->Collider();
    EXPECT_FALSE(exit.Enabled());
    EXPECT_TRUE(Game.RunUntil(
        [&] {
            LevelRoomMonsterDebugger::KillAllMonster();
            return exit.Enabled();
        },
        60));
    EXPECT_TRUE(room.IsCompleted);
    EXPECT_EQ(Fights, "begins ends completed ");
    EXPECT_FALSE(GoTo(Landing).IsCompleted) << "the next fight isn't won yet";
    EXPECT_TRUE(Game.RunUntil([] { return Monsters() > 0; }, 5));
}

TEST_F(RoomLifeTest, ARoomBringsItsMusicItsViewAndTheLightOfItsExits) {
    const auto music = [] {
        const Engine::AudioSource& source = *SystemController::AudioSystem->GetAudioSource();
        return source.Playing() ? source.Clip->Address : "";
    };
    Levels.LoadInitialLevel(HomeBackMode::Normal);
    Arrive();
    EXPECT_THAT(music(), testing::StartsWith("MU_Home"));
    const GameLevelRoom& room = GoTo(Landing);
    EXPECT_TRUE(Game.RunUntil([&] { return music().starts_with("MU_Battle"); }, 1)) << music();
    const auto* const inView = room.Object().Child(GameLevelSystemDefine::GameLevelCameraReachableArea);
    EXPECT_EQ(Engine::FindFirst<Engine::CameraConfiner>()->Volume, inView->Get<Engine::Collider>());

    const auto areLit = [&] {
        return std::ranges::all_of(room.FollowUpLevelEntrances, [](const auto& exit) {
            return exit->DoorAnimator->State().Name == Engine::NameHash("Active");
        });
    };
    EXPECT_FALSE(areLit());
    EXPECT_TRUE(Game.RunUntil(
        [&] {
            LevelRoomMonsterDebugger::KillAllMonster();
            return areLit();
        },
        60));
    EXPECT_TRUE(room.IsCompleted);
}

TEST_F(RoomLifeTest, OneChangeOfRoomsRunsAtATime) {
    Levels.LoadInitialLevel(HomeBackMode::Normal);
    Arrive();
    EXPECT_TRUE(Levels.LoadLevel({.LevelId = Mural}));
    EXPECT_FALSE(Levels.LoadLevel({.LevelId = Vault}));
    EXPECT_FALSE(Levels.LoadInitialLevel(HomeBackMode::Reborn));
    EXPECT_FALSE(Levels.LoadLevelByGm(Vault));
    EXPECT_FALSE(Levels.LoadLevelByArchive());
    Arrive();
    EXPECT_EQ(Levels.CurGameLevelID, Mural);
    EXPECT_EQ(Levels.CurLevelIndex, 1);
    EXPECT_EQ(Levels.CurLevelLoadMode, LevelRoomLoadMode::Common);
}

TEST_F(RoomLifeTest, TheStyleIsAskedForOnceBeforeArtemisIsThere) {
    constexpr int Felix = 2, Artemis = 1;
    Arhive::ArchiveData& save = SystemController::ArchiveSystem->GetNowUserArchive();
    const struct {
        bool HasJumped, IsChosen;
        std::vector<int> Heroes;
        bool IsAsked;
    } cases[] = {{false, false, {Felix}, false},
                 {true, true, {Felix}, false},
                 {true, false, {Felix, Artemis}, false},
                 {true, false, {Felix}, true}};
    for (const auto& [hasJumped, isChosen, heroes, isAsked] : cases) {
        save.IsNotFirstJump = hasJumped, save.IsArtemisStyleChoose = isChosen, save.UnLockRoles = heroes;
        Levels.LoadInitialLevel(HomeBackMode::Normal);
        Game.World.Run(10);
        EXPECT_EQ(WholeGame::Panel(), isAsked ? ViewId::ArtemisTest : ViewId::GameMain);
    }
}

TEST_F(RoomLifeTest, TheFireOfReturnEndsTheRunLikeADeath) {
    GoTo(Vault);
    const auto fire = AddressableUtility::GetGameObject("RestartFire", {}, {});
    Game.World.Run(0.1f);
    const Arhive::GamePlayData& record = *SystemController::GameDataHandleSystem->GamePlay.GetGamePlayArchiveByRole();
    EXPECT_EQ(record.TotalRebirthTimes, 0);
    fire.Result()->Get<InteractiveObject>()->InvokeInteractiveEvent();
    EXPECT_EQ(WholeGame::Panel(), std::nullopt) << "the battle screen would show a hero without health";
    Arrive();
    EXPECT_EQ(Levels.CurGameLevelID, Hub);
    EXPECT_EQ(SystemController::GameDataHandleSystem->GamePlay.GetGamePlayArchiveByRole()->TotalRebirthTimes, 1);
    for (const auto& counts : SystemController::ArchiveSystem->GetNowUserArchive().RoomGenData->GenerateRoomData) {
        EXPECT_EQ(counts.EnteredTimes, 0) << "a new run begins";
    }
    EXPECT_EQ(Levels.HomeBackMode, HomeBackMode::Normal) << "the next rooms are entered through their doors again";
}

TEST_F(RoomLifeTest, ChallengesDontCountAsPassedRoomsAndTheirStoneIsSaved) {
    const Tables::Table& table = Table();
    const Arhive::ArchiveData& save = SystemController::ArchiveSystem->GetNowUserArchive();
    Levels.LoadInitialLevel(HomeBackMode::Normal);
    Arrive();
    EXPECT_TRUE(Levels.LoadLevel({Ring, {table.PropByType.Find(Tables::PropType::BlasphemyFlagstone), ZeusStone}}));
    GameLevelRoom& room = Arrive();
    room.StartGenerateMonster(true);
    EXPECT_TRUE(Game.RunUntil(
        [&] {
            LevelRoomMonsterDebugger::KillAllMonster();
            return room.IsCompleted;
        },
        40));
    Game.World.Run(3);
    EXPECT_EQ(save.LevelData->TotalPassedRooms, 0);
    EXPECT_TRUE(save.LevelData->IsLevelPassed);
    ASSERT_EQ(save.LevelData->DroppedRewards.size(), 1u);
    EXPECT_EQ(save.LevelData->DroppedRewards[0].RewardProp.SecondaryId, ZeusStone);
    EXPECT_EQ(save.LevelData->RoomReward.SecondaryId, ZeusStone);
    EXPECT_EQ(Engine::FindRoot("RewardCrate"), nullptr) << "the second reward is of the same category";
    const Engine::Vector3 stone = Engine::FindRoot("StoneZeus")->GetTransform().Position();
    EXPECT_NEAR(save.LevelData->DroppedRewards[0].RewardDropPosition.X, stone.x, 0.01f);
    EXPECT_NEAR(save.LevelData->DroppedRewards[0].RewardDropPosition.Z, stone.z, 0.01f);
}

TEST_F(RoomLifeTest, TheBeatenBossIsCountedAndLeadsToTheHub) {
    constexpr int MeetingTheWarden = 303;  // a dialogue that waits for the player
    const_cast<Tables::Drama&>(Table().DramaByID.At(MeetingTheWarden)).TriggerType = {};
    Arhive::ArchiveData& save = SystemController::ArchiveSystem->GetNowUserArchive();
    save.LevelData = {.ChapterId = 3, .LevelIndex = 10, .RoomID = WardensRoom, .RoomReward = {-1, -1}};
    EXPECT_TRUE(Levels.LoadLevelByArchive());
    EXPECT_TRUE(Game.RunUntil([] { return Monsters() > 0; }, 20));
    SystemController::GameDataHandleSystem->GamePlay.GetGamePlayArchiveByRole()->ContinuousDeathTimes = 2;
    EXPECT_TRUE(Game.RunUntil(
        [&] {
            LevelRoomMonsterDebugger::KillAllMonster();
            return save.GamePassedTime == 1;
        },
        40));
    EXPECT_TRUE(Game.RunUntil([this] { return Levels.CurGameLevelID == Hub && HasControl(); }, 30));
    EXPECT_EQ(save.GamePassedTime, 1);
    EXPECT_EQ(SystemController::GameDataHandleSystem->GamePlay.GetGamePlayArchiveByRole()->ContinuousDeathTimes, 0);
}

TEST_F(RoomLifeTest, DramasOfARoomComeBeforeThoseOfItsType) {
    constexpr int OfRoom = 201, OfKind = 101;
    for (const int drama : {OfRoom, OfKind}) TellWithoutConditions(drama);
    Enter(Mural);
    EXPECT_TRUE(IsTold(OfRoom));
    EXPECT_FALSE(SystemController::GameDataHandleSystem->GamePlay.GetDramaArchiveById(OfKind));
    EXPECT_TRUE(IsTold(OfKind)) << "in the second room";
}

TEST_F(RoomLifeTest, TheHerosLastWordsCanBeReadToTheirEnd) {
    constexpr int StoryOfADeath = 601;
    TellWithoutConditions(StoryOfADeath);
    const Tables::DramaSentence& words =
        Table().DramaSentenceByID.At(Table().DramaByID.At(StoryOfADeath).SentenceList[0]);
    Enter(Vault);
    Hero()->Attribute().SetValue(AttributeType::LeftReliveCount, 0);
    Hero()->ForceDie(false);
    float read = 0;  // seconds
    EXPECT_TRUE(Game.RunUntil(
        [&] {
            if (Remark() == words.Text) read += 0.02f;
            return Levels.CurGameLevelID == Hub && IsInPlay();
        },
        20));
    EXPECT_NEAR(read, words.ViewTimeLength, 0.1f);
}

TEST_F(RoomLifeTest, AMonstersRemarkWaitsForTheOneThatIsHeard) {
    constexpr int OfTheRoom = 101, OfTheBrute = 301, Brute = 103;
    for (const int drama : {OfTheRoom, OfTheBrute}) TellWithoutConditions(drama);
    Enter(Landing);
    EXPECT_EQ(Remark(), FirstWords(OfTheRoom));
    SystemController::MonsterSpawnSystem->SpawnMonster(Brute, Hero()->Position() + Engine::Vector3{2, 0, 2}, {}, false,
                                                       false, {});
    Game.World.Run(1);
    EXPECT_EQ(Remark(), FirstWords(OfTheRoom));
    EXPECT_TRUE(Game.RunUntil([&] { return Remark() == FirstWords(OfTheBrute); }, 8));
}

TEST_F(RoomLifeTest, ARemarkOnAWonFightWaitsUntilTheRewardIsTaken) {
    constexpr int OfTheVictory = 501;
    TellWithoutConditions(OfTheVictory);
    EXPECT_TRUE(
        Levels.LoadLevel({Landing, {Table().PropByType.Find(Tables::PropType::BlasphemyFlagstone), ZeusStone}}));
    GameLevelRoom& room = Arrive();
    EXPECT_TRUE(Game.RunUntil(
        [] {
            LevelRoomMonsterDebugger::KillAllMonster();
            return Engine::FindRoot("StoneZeus") != nullptr;
        },
        60));
    Game.World.Run(1);
    EXPECT_NE(Remark(), FirstWords(OfTheVictory));
    room.OnRoomRewardAcquired();
    Game.World.Run(0.1f);
    EXPECT_EQ(Remark(), FirstWords(OfTheVictory));
}

TEST_F(RoomLifeTest, AnExitWhoseRoomCantBeLoadedReturnsControl) {
    Enter(Vault).OnRoomRewardAcquired();
    GameLevelEntrance& exit = *Levels.CurrentRoom->FollowUpLevelEntrances.front();
    const_cast<Tables::LevelRoom*>(exit.ConnectRoom())->SceneRes = "Nowhere";
    exit.InvokeInteractiveEvent();
    Game.World.Run(0.5f);
    EXPECT_TRUE(HasControl());
    EXPECT_FALSE(exit.IsInteractiveDisable);
    EXPECT_FALSE(Hero()->HasAnyTag(ActorTag::Transparency));
}

TEST_F(RoomLifeTest, ARunThatWasWonEndsInTheHub) {
    const auto machine = Engine::Held<Engine::StateMachine>::Now("BossKilledMachine");
    machine->Layers.clear();  // as when its file can't be read: the words don't wait for their animation
    SystemController::ArchiveSystem->GetNowUserArchive().LevelData = {
        .ChapterId = 3, .LevelIndex = 8, .RoomID = WardensRoom, .IsLevelPassed = true};
    EXPECT_TRUE(Levels.LoadLevelByArchive());
    EXPECT_TRUE(Game.RunUntil([this] { return Levels.CurGameLevelID == WardensRoom; }, 10));
    EXPECT_TRUE(Game.RunUntil([this] { return Levels.CurGameLevelID == Hub && HasControl(); }, 20));
    EXPECT_EQ(WholeGame::Panel(), ViewId::GameMain);
    EXPECT_FALSE(IsShown("BossKilledSentence"));
}

TEST_F(RoomLifeTest, FireThatTheHeroLeavesAtAnExitEndsWithTheRoom) {
    Enter(Vault);
    const AbilityHandler slag = Hero()->AbilityDirector().CreateHandler({.ID = SlagWish}, Hero());
    slag.Acquire();
    Hero()->Dash().Dash({});
    const auto patches = [] { return Engine::FindRoot("BULLET_POOL")->Below<Bullet>().size(); };
    Game.World.Run(0.3f);
    EXPECT_GT(patches(), 0u);
    Enter(Mural);
    EXPECT_EQ(patches(), 0u);
}

TEST_F(RoomLifeTest, AfterLeavingBesideAnotherUsableObjectTheHeroCanFight) {
    Enter(Vault).OnRoomRewardAcquired();
    GameLevelEntrance& exit = *Levels.CurrentRoom->FollowUpLevelEntrances.front();
    const Engine::Vector3 door = exit.Collider()->WorldBounds().Center;
    AddressableUtility::GetGameObject("RestartFire", {door.x, 0, door.z}, {});
    Game.World.Run(0.1f);
    Hero()->SetPosition({door.x, 0, door.z});
    Game.World.Run(0.1f);
    EXPECT_TRUE(IsShown("GameMain/InputControl/InteractiveStage"));
    const LevelReward reward = exit.RelatedRewardData;
    const int next = exit.ConnectRoom()->ID;
    exit.InvokeInteractiveEvent();
    EXPECT_TRUE(Hero()->HasAllTag(ActorTag::Transparency)) << "nothing hurts the hero between two rooms";
    EXPECT_TRUE(Game.RunUntil([this] { return Levels.CurGameLevelID != Vault && HasControl(); }, 20));
    EXPECT_FALSE(Hero()->HasAllTag(ActorTag::Transparency));
    EXPECT_EQ(Levels.CurGameLevelID, next);
    EXPECT_EQ(Levels.CurrentRoom->LevelRewardData().RewardProp, reward.RewardProp) << "as the exit has shown it";
    EXPECT_FALSE(IsShown("GameMain/InputControl/InteractiveStage"));
}

TEST_F(RoomLifeTest, WishesAreRecordedOnceAndInTheOrderOfTheirOffers) {
    GameLevelRoom& room = Enter(Landing);
    room.RecordWishChoice(std::array{9, 4, 7}, 4);
    room.RecordWishChoice(std::array{7, 2}, 2);
    EXPECT_EQ(room.GeneratedAbilities, (std::vector{9, 4, 7, 2}));
}

}  // namespace
}  // namespace Ashvane
