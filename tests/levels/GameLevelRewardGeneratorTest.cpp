#include "levels/GameLevelRewardGenerator.h"

#include <set>

#include "abilities/GodWishDirector.h"
#include "levels/RunTest.h"
#include "levels/objects/GameLevelEntrance.h"

namespace Ashvane {
namespace {

using enum Tables::PropType;
using Tables::PropCategory;

// Tests the rewards of the next room.
class GameLevelRewardGeneratorTest : public RunTest {
protected:
    static constexpr int ZeusStone = 101, AthenaStone = 102, HephaistosStone = 103;

    GameLevelRewardGeneratorTest() { m_Room.FollowUpLevelIndex = 1; }

    static LevelReward Of(Tables::PropType type) { return {Table().PropByType.Find(type), 0}; }
    // None when no reward is left.
    std::optional<Tables::PropType> Draw(PropCategory category, const std::optional<LevelReward>& except = {}) {
        const LevelReward reward = m_Rewards.GetRewardRandomlyByCategory(category, m_Next, except);
        return reward.IsValid() ? std::optional(reward.RewardProp->Type) : std::nullopt;
    }

    Tables::Global& m_Global = Change(Table().GetKeyValue_Global());
    GameLevelRoom& m_Room = EnterRoom(Tables::LevelType::Encounter);
    Tables::LevelRoom m_Next = *m_Room.LevelData;
    GameLevelRewardGenerator m_Rewards;
};

TEST_F(GameLevelRewardGeneratorTest, RewardsAreAsLikelyAsTheirWeights) {
    m_Next.MetaRewards = {BuildingMaterials, IntensifyGuava, RemouldHammer, BloodCrystal};
    m_Global.MetaRewardRandomWeight = {0, 0.1f, 0, 0.2f, 0.4f, 0.3f};
    for (const auto& [draw, type] : {std::pair(0.05, BuildingMaterials),
                                     {0.15, IntensifyGuava},
                                     {0.25, IntensifyGuava},
                                     {0.35, RemouldHammer},
                                     {0.55, RemouldHammer},
                                     {0.65, BloodCrystal},
                                     {0.95, BloodCrystal}}) {
        m_Ground.World.Draws({0, draw});  // the first number draws the god
        EXPECT_EQ(Draw(PropCategory::Meta), type) << draw;
    }
}

TEST_F(GameLevelRewardGeneratorTest, AnotherRewardIsAnotherOneWhereThereIsAChoice) {
    m_Next.MetaRewards = {BuildingMaterials, BloodCrystal};
    for (int time = 0; time < 20; time++) {
        EXPECT_EQ(Draw(PropCategory::Meta, Of(BuildingMaterials)), BloodCrystal);
        EXPECT_EQ(Draw(PropCategory::Meta, Of(BloodCrystal)), BuildingMaterials);
    }
    auto& exit = Engine::CreateObject("Exit").Add<GameLevelEntrance>();
    exit.RelatedRewardData = Of(BloodCrystal);
    m_Room.FollowUpLevelEntrances = {&exit};
    for (int time = 0; time < 20; time++) {
        EXPECT_EQ(Draw(PropCategory::Meta), BuildingMaterials) << "the other exit leads to the crystal";
    }
    m_Next.MetaRewards = {BloodCrystal};
    EXPECT_EQ(Draw(PropCategory::Meta, Of(BloodCrystal)), BloodCrystal) << "there is nothing else";
}

TEST_F(GameLevelRewardGeneratorTest, TheExitsShowDifferentGods) {
    m_Ground.AddHero({});
    m_Next.InGameRewards = {BlasphemyFlagstone};
    std::set<int> stones;
    for (int exit = 0; exit < 3; exit++) {
        stones.insert(m_Rewards.GetRewardRandomlyByCategory(PropCategory::InGame, m_Next).SecondaryID);
    }
    EXPECT_EQ(stones, (std::set{ZeusStone, AthenaStone, HephaistosStone}));
    EXPECT_EQ(Draw(PropCategory::InGame), std::nullopt) << "no god is left";
}

TEST_F(GameLevelRewardGeneratorTest, AGodWhoseRewardWasReplacedCanComeAgain) {
    m_Ground.AddHero({});
    m_Next.InGameRewards = {BlasphemyFlagstone};
    const auto stone = [](int id) { return LevelReward{Table().PropByType.Find(BlasphemyFlagstone), id}; };
    for (const LevelReward& reward : {stone(ZeusStone), Of(BloodCrystal), LevelReward(), stone(AthenaStone)}) {
        auto& exit = Engine::CreateObject("Exit").Add<GameLevelEntrance>();
        exit.RelatedRewardData = reward;
        m_Room.FollowUpLevelEntrances.emplace_back(&exit);
    }
    m_Room.GeneratedGods = {Tables::GodType::Zeus, Tables::GodType::Hephaistos};
    m_Room.NoteGodsOnOffer();
    const std::vector onOffer{Tables::GodType::Zeus, Tables::GodType::Athena};
    EXPECT_EQ(m_Room.GeneratedGods, onOffer);
    EXPECT_EQ(m_Rewards.GetOtherReward(stone(ZeusStone), m_Next).SecondaryID, HephaistosStone);
    EXPECT_EQ(m_Room.GeneratedGods, onOffer) << "the player may still decline the other reward";
}

TEST_F(GameLevelRewardGeneratorTest, AHammerComesOnceInEachSectionOfAChapter) {
    m_Next.InGameRewards = {RemouldHammer};
    m_Global.HammerDropLevelSection = {"2，4", "6，7"};
    m_Rewards = GameLevelRewardGenerator();
    m_Ground.AddHero({});  // a hammer needs a hero with available wishes
    const auto roomsWithHammer = [&] {
        std::vector<int> rooms;
        for (m_Levels.CurLevelIndex = 1; m_Levels.CurLevelIndex <= 8; m_Levels.CurLevelIndex++) {
            if (Draw(PropCategory::InGame) == RemouldHammer) rooms.push_back(m_Levels.CurLevelIndex);
        }
        return rooms;
    };
    EXPECT_EQ(roomsWithHammer(), (std::vector{2, 3, 4}));
    GodWishDirector& owned = Hero()->GodWish();
    for (const int wish : {62001, 62003, 62004, 62005}) owned.AcquireUnchecked(Table().GodWishByID.At(wish), 1, 1);
    EXPECT_EQ(roomsWithHammer(), std::vector<int>()) << "there is nothing left to remould";
    owned.Clear();
    m_Rewards.OnHammerDrop();
    EXPECT_EQ(roomsWithHammer(), (std::vector{6, 7}));
    m_Rewards.OnHammerDrop();
    EXPECT_EQ(roomsWithHammer(), std::vector<int>());
}

TEST_F(GameLevelRewardGeneratorTest, FirstRoomsAndChallengesGiveWishes) {
    m_Next.InGameRewards = {BloodCrystal};
    for (const auto& [type, reward] : {std::pair(Tables::LevelType::Encounter, BloodCrystal),
                                       {Tables::LevelType::Transition, BlasphemyFlagstone},
                                       {Tables::LevelType::Challenge, BlasphemyFlagstone}}) {
        m_Next.LevelType = type;
        EXPECT_EQ(Draw(PropCategory::InGame), reward) << int(type);
    }
}

TEST_F(GameLevelRewardGeneratorTest, GuavasComeOnlyWhenAWishCanGainALevel) {
    m_Next.InGameRewards = {IntensifyGuava};
    GodWishDirector& wishes = m_Ground.AddHero({}).GodWish();
    EXPECT_EQ(Draw(PropCategory::InGame), std::nullopt);
    const Tables::GodWish& wish = Table().GodWishByID.At(51101);
    wishes.AcquireUnchecked(wish, 1, 1);
    EXPECT_EQ(Draw(PropCategory::InGame), IntensifyGuava);
    wishes.Clear();
    wishes.AcquireUnchecked(wish, int(wish.LevelList.size()), 1);
    constexpr int HermesHand = 54101;  // the levels of his wishes never rise
    wishes.AcquireUnchecked(Table().GodWishByID.At(HermesHand), 1, 1);
    EXPECT_EQ(Draw(PropCategory::InGame), std::nullopt);
}

TEST_F(GameLevelRewardGeneratorTest, LastingRewardsComeAsOftenAsTheChapterWants) {
    constexpr int Chapter = 1;
    Change(Table().ChapterByID.At(Chapter)).TargetMetaRewardsRatio = 0.2f;
    const struct {
        int Passed, Lasting;
        double Draw;
        PropCategory Category;
    } cases[] = {{-1, 0, 0, PropCategory::InGame},
                 {9, 1, 1, PropCategory::Meta},
                 {9, 2, 0.1, PropCategory::Meta},
                 {9, 2, 0.3, PropCategory::InGame},
                 {9, 3, 0, PropCategory::InGame}};
    for (const auto& [passed, lasting, draw, category] : cases) {
        SCOPED_TRACE(testing::Message() << lasting << " of " << passed << " rooms");
        Arhive::Level& run = *Save().LevelData;
        run.TotalPassedRooms = passed, run.MetaRewardAcquiredTimes = lasting;
        m_Ground.World.Draws({draw});
        EXPECT_EQ(m_Rewards.GetRewardPropCategory(Chapter), category);
        EXPECT_EQ(run.MetaRewardAcquiredTimes, lasting + (category == PropCategory::Meta ? 1 : 0));
    }
}

}  // namespace
}  // namespace Ashvane
