#include "levels/run/GodWishDataHandler.h"

#include <set>

#include "abilities/GodWishDirector.h"
#include "levels/RunTest.h"

namespace Ashvane {
namespace {

using Tables::GodType;
using Tables::WishType;

// Tests which gods the hero meets, and their offers.
class GodWishDataHandlerTest : public RunTest {
protected:
    // Wishes of Zeus, Athena and Hermes.
    static constexpr int ZeusAttack = 51101, ZeusSpecial = 51201, ZeusDash = 51301, ZeusMinor = 51001,
                         ZeusBefall = 51401, ZeusLegend = 51801, ZeusDouble = 51901, AthenaAttack = 52101,
                         AthenaSpecial = 52201, AthenaDash = 52301, HermesHand = 54101, HermesSleight = 54201;

    GodWishDataHandlerTest() {
        // 0: the algorithm of the room is used.
        for (const Tables::Flagstone& stone : Table().Flagstone) Change(stone).AlgorithmID = 0;
        m_Room.FollowUpLevelIndex = 3;
    }
    void Own(int wish, int quality = 1) { m_Hero.GodWish().AcquireUnchecked(Table().GodWishByID.At(wish), 1, quality); }
    GodType DrawGod(float percent) {  // 1 to 100
        m_Ground.World.Draws({(percent - 1) / 99});
        return m_Rules.GodWish.GetGodType();
    }

    GameLevelRoom& m_Room = EnterRoom(Tables::LevelType::Encounter);
    PlayerActor& m_Hero = m_Ground.AddHero({});
    Tables::Global& m_Global = Change(Table().GetKeyValue_Global());
    Tables::GodWishAlgorithm& m_Weights = Change(Table().GodWishAlgorithmByID.At(m_Room.LevelData->GodWishAlgorithmID));
};

TEST_F(GodWishDataHandlerTest, HermesComesTheRarerTheMoreOfHisWishesTheHeroHas) {
    m_Global.HermesChance = {0.1f, 0.05f};
    EXPECT_EQ(DrawGod(9.9f), GodType::Hermes);
    EXPECT_NE(DrawGod(10.1f), GodType::Hermes);
    Own(HermesHand);
    EXPECT_EQ(DrawGod(4.9f), GodType::Hermes);
    EXPECT_NE(DrawGod(5.1f), GodType::Hermes);
    m_Room.FollowUpLevelIndex = 1;
    EXPECT_NE(DrawGod(1), GodType::Hermes) << "never in the first room of a chapter";
    m_Room.FollowUpLevelIndex = 2;
    Own(HermesSleight);
    EXPECT_NE(DrawGod(1), GodType::Hermes);
}

TEST_F(GodWishDataHandlerTest, GodsWhomTheHeroKnowsComeMoreOften) {
    m_Global.HermesChance.clear();
    m_Global.OwnedGodWishChance = {0.2f, 0.3f};  // the chance for each known god, with one and with two known gods
    Own(ZeusAttack);
    EXPECT_EQ(DrawGod(19), GodType::Zeus);
    EXPECT_NE(DrawGod(21), GodType::Zeus);
    Own(AthenaSpecial);
    EXPECT_NE(DrawGod(59), GodType::Hephaistos);
    EXPECT_EQ(DrawGod(61), GodType::Hephaistos);
    m_Room.GeneratedGods = {GodType::Hephaistos};
    EXPECT_NE(DrawGod(61), GodType::Hephaistos) << "another exit leads to him";
}

TEST_F(GodWishDataHandlerTest, AWishThatReplacesAnotherIsBetter) {
    m_Weights.LegendWishRandonWeight = m_Weights.DoubleWishRandonWeight = 0;
    m_Weights.FullMainWishRandomWeight = 100, m_Weights.FullMinorWishRandomWeight = 0;
    m_Weights.NormalAttackRandomWeight = 100;
    m_Weights.SpecialAttackRandomWeight = m_Weights.DashRandomWeight = 0;
    for (const auto& [owned, offered] : {std::pair(1, 2), {3, 4}, {4, 4}}) {
        m_Hero.GodWish().Clear();
        Own(AthenaAttack, owned), Own(AthenaSpecial), Own(AthenaDash);
        m_Rules.GodWish.GetGodType();
        const auto offer = m_Rules.GodWish.GetGodWishes(GodType::Zeus).front();
        EXPECT_EQ(offer.Wish->ID, ZeusAttack);
        EXPECT_EQ(offer.Quality, offered);
    }
}

TEST_F(GodWishDataHandlerTest, NoWishIsOfferedTwice) {
    for (const int wish : {ZeusAttack, ZeusSpecial, ZeusMinor}) Own(wish);
    for (int time = 0; time < 30; time++) {
        m_Rules.GodWish.GetGodType();
        for (const auto& offer : m_Rules.GodWish.GetGodWishes(GodType::Zeus)) {
            EXPECT_FALSE(m_Hero.GodWish().AlreadyOwned(offer.Wish->ID)) << offer.Wish->Name;
        }
    }
}

TEST_F(GodWishDataHandlerTest, KindsOfWishesAreDrawnByTheirWeights) {
    auto& legend = Change(Table().GodWishByID.At(ZeusLegend));
    legend.PrepositionGroups.clear(), legend.PrepositionCounts.clear();
    const struct {
        int Legend, Common;
        std::vector<WishType> Offers;
    } cases[] = {{100, 0, {WishType::Legend, WishType::Minor, WishType::Main}},  // there is only one legend
                 {0, 100, {WishType::Main, WishType::Main, WishType::Main}}};
    for (const auto& [legendWeight, common, offers] : cases) {
        m_Weights.LegendWishRandonWeight = legendWeight, m_Weights.CommonWishRandonWeight = common;
        m_Weights.DoubleWishRandonWeight = 0;
        m_Rules.GodWish.GetGodType();
        for (int time = 0; time < 10; time++) {
            std::vector<WishType> kinds;
            for (const auto& offer : m_Rules.GodWish.GetGodWishes(GodType::Zeus)) kinds.push_back(offer.Wish->WishType);
            EXPECT_EQ(kinds, offers);
        }
    }
}

TEST_F(GodWishDataHandlerTest, ThreeWishesAreOfferedToRiseAndOthersIfThereAreMore) {
    Own(HermesHand), Own(ZeusLegend);  // the levels of these wishes never rise
    EXPECT_TRUE(m_Rules.GodWish.GetIntensifyWishes().empty());
    Own(ZeusAttack), Own(AthenaSpecial), Own(ZeusMinor);
    const auto offered = m_Rules.GodWish.GetIntensifyWishes();
    EXPECT_EQ(std::set(offered.begin(), offered.end()).size(), 3u);
    EXPECT_FALSE(GodWishDataHandler::IsIntensifyListRefreshable());
    Own(ZeusDash);
    EXPECT_TRUE(GodWishDataHandler::IsIntensifyListRefreshable());
}

TEST_F(GodWishDataHandlerTest, TheRarestWishesAreShownFirst) {
    int last = 1000;
    for (const int wish : {ZeusAttack, ZeusSpecial, ZeusDash, ZeusDouble, ZeusLegend, ZeusBefall,
                           ZeusMinor}) {  // in this order for all qualities
        const Tables::GodWish& row = Table().GodWishByID.At(wish);
        EXPECT_LT(GodWishDataHandler::GetWishAbilityPriority(&row, 4), last) << row.Name;
        last = GodWishDataHandler::GetWishAbilityPriority(&row, 1);
    }
}

}  // namespace
}  // namespace Ashvane
