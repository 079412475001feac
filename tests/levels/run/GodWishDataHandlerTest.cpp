/*
 * Checks the choice of the next god, the three wishes that a god offers and the wishes that can
 * rise in level. The fixture enters a room and adds a hero; a test then gives the hero wishes,
 * sets weights in the tables and asks the handler. Weights of 0 and 100 turn a random choice into
 * a certain one, while DrawGod fixes the random number itself to probe both sides of a chance. The
 * weights belong to the algorithm of the entered room, unless the flagstone of a god names
 * another.
 */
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
                         AthenaSpecial = 52201, AthenaDash = 52301, AthenaBefall = 52401, HermesHand = 54101,
                         HermesSleight = 54201, Talent = 71101, Remould = 61003;

    GodWishDataHandlerTest() {
        // 0: the algorithm of the room is used.
        for (const Tables::Flagstone& stone : Table().Flagstone) Change(stone).AlgorithmID = 0;
        // Past the first room of a chapter, where Hermes doesn't come.
        m_Room.FollowUpLevelIndex = 3;
    }
    void Own(int wish, int quality = 1) { m_Hero.GodWish().AcquireUnchecked(Table().GodWishByID.At(wish), 1, quality); }
    // With these weights a freshly drawn wish has quality 1, so a higher quality in an offer shows
    // that it replaces a wish of the hero.
    void OfferOnlyCommonWishes() {  // of the lowest quality
        m_Weights.LegendWishRandonWeight = m_Weights.DoubleWishRandonWeight = 0;
        m_Weights.WhiteQualityRandomWeight = 100, m_Weights.BlueQualityRandomWeight = 0;
        m_Weights.PurpleQualityRandomWeight = m_Weights.OrangeQualityRandomWeight = 0;
    }
    GodType DrawGod(float percent) {  // 1 to 100
        // Maps 1 to a draw of 0 and 100 to a draw of 1; 50.5 percent, for example, becomes 0.5.
        m_Ground.World.Draws({(percent - 1) / 99});
        return m_Rules.GodWish.GetGodType();
    }

    // The room has to stay declared before m_Weights, which is initialised from the level data of
    // this room.
    GameLevelRoom& m_Room = EnterRoom(Tables::LevelType::Encounter);
    PlayerActor& m_Hero = m_Ground.AddHero({});
    Tables::Global& m_Global = Change(Table().GetKeyValue_Global());
    Tables::GodWishAlgorithm& m_Weights = Change(Table().GodWishAlgorithmByID.At(m_Room.LevelData->GodWishAlgorithmID));
};

TEST_F(GodWishDataHandlerTest, HermesComesTheRarerTheMoreOfHisWishesTheHeroHas) {
    // The entries are the chances with none and with one of his wishes: 9.9 lies within 10 percent
    // and 10.1 beyond it, then 4.9 and 5.1 do the same for 5 percent. With two wishes the list has
    // no entry left, and even the lowest draw gives another god.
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
    // With Zeus alone known, he takes the draws up to 20. With Athena known too, both have 30
    // percent, so 59 still gives one of them and 61 falls to the other gods.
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

TEST_F(GodWishDataHandlerTest, TalentsAndRemouldedAttacksMakeNoGodKnown) {
    m_Global.HermesChance.clear();
    m_Global.OwnedGodWishChance = {0.2f, 0.3f};
    // If the talent or the remoulded attack made a second god known, the chance would be 0.3
    // instead of 0.2, and the draw of 21 could still give Zeus.
    Own(ZeusAttack), Own(Talent), Own(Remould);
    EXPECT_EQ(DrawGod(19), GodType::Zeus);
    EXPECT_NE(DrawGod(21), GodType::Zeus);
}

TEST_F(GodWishDataHandlerTest, AGodWhoHasNothingMoreToGiveIsNotMet) {
    m_Global.HermesChance.clear();
    m_Global.OwnedGodWishChance = {1};  // a known god comes for sure
    std::vector<const Tables::GodWish*> common;
    for (const Tables::GodWish& wish : Table().GodWish) {
        if (wish.GodType != GodType::Zeus) continue;
        const bool isCommon = wish.WishType == WishType::Main || wish.WishType == WishType::Minor;
        // Wishes of this category don't count as something that Zeus can still give, which leaves
        // the main and minor ones to be used up below.
        isCommon ? common.push_back(&wish) : void(Change(wish).Category = Tables::WishCategory::Authority);
    }
    for (const Tables::GodWish* const wish : common) {
        Own(wish->ID);
        // The draw of 1 gives Zeus as long as he has a common wish left. Once the last one is
        // owned he has to stay away, even though his chance is 1.
        EXPECT_EQ(DrawGod(1) == GodType::Zeus, wish != common.back()) << "with " << wish->Name;
    }
}

TEST_F(GodWishDataHandlerTest, AnotherDescentIsOfferedForTheOneThatTheHeroHas) {
    OfferOnlyCommonWishes();
    // The hero will have all three main slots filled, so the weights for full slots apply and the
    // first offer is a minor wish.
    m_Weights.FullMainWishRandomWeight = 0, m_Weights.FullMinorWishRandomWeight = 100;
    // The descent is the only available wish of this layer, but descents aren't drawn by their layer.
    Change(Table().GodWishByID.At(AthenaBefall)).Layer = 2;
    m_Weights.FirstLayerMinorRandomWeight = 0, m_Weights.SecondLayerMinorRandomWeight = 100;
    // Only the first case offers a descent: the second gives descents no weight, and in the third
    // the hero has none to replace, so a weight of 100 changes nothing.
    for (const auto& [hasDescent, weight] : {std::pair(true, 100), {true, 0}, {false, 100}}) {
        m_Hero.GodWish().Clear();
        Own(ZeusAttack), Own(ZeusSpecial), Own(ZeusDash);
        if (hasDescent) Own(ZeusBefall, 2);
        m_Weights.BefallRandomWeight = weight, m_Weights.OtherMinorRandomWeight = 100 - weight;
        const auto offer = m_Rules.GodWish.GetGodWishes(GodType::Athena).front();
        const bool isDescent = hasDescent && weight == 100;
        EXPECT_EQ(offer.Wish->ID == AthenaBefall, isDescent);
        // The descent of Zeus has quality 2 and the one that replaces it comes one higher, at 3.
        // Other wishes keep the drawn quality of 1.
        EXPECT_EQ(offer.Quality, isDescent ? 3 : 1);
    }
}

TEST_F(GodWishDataHandlerTest, MainWishesFillAFreeSlotOrReplaceOneByLot) {
    OfferOnlyCommonWishes();
    Own(AthenaAttack, 2);
    // At 100 the free slots win, so the first offer isn't an attack and has quality 1. At 0 it is
    // ZeusAttack in place of the attack of Athena, raised from quality 2 to 3.
    for (const int free : {100, 0}) {
        m_Weights.EmptySlotRandomWeight = m_Weights.NotFullMainWishRandomWeight = free;
        m_Weights.NotEmptySlotRandomWeight = m_Weights.NotFullMinorWishRandomWeight = 100 - free;
        const auto offers = m_Rules.GodWish.GetGodWishes(GodType::Zeus);
        ASSERT_EQ(offers.size(), 3u);
        EXPECT_EQ(offers[0].Wish->ID == ZeusAttack, free == 0);
        EXPECT_EQ(offers[0].Quality, free == 0 ? 3 : 1);
        // While slots are free, the first offer is a main wish and the second a minor one whatever
        // the weights say; the weights decide on the third.
        EXPECT_EQ(offers[1].Wish->WishType, WishType::Minor);
        EXPECT_EQ(offers[2].Wish->WishType, free == 0 ? WishType::Minor : WishType::Main);
    }
}

TEST_F(GodWishDataHandlerTest, WithoutMinorWishesMainWishesTakeTheirPlace) {
    OfferOnlyCommonWishes();
    Own(ZeusAttack);
    for (const Tables::GodWish& wish : Table().GodWish) {
        if (wish.GodType == GodType::Zeus && wish.WishType == WishType::Minor) Own(wish.ID);
    }
    std::set<int> offered;
    for (const auto& offer : m_Rules.GodWish.GetGodWishes(GodType::Zeus)) {
        // A place can stay without a wish when the god has too few, so the pointer is checked
        // before use. The set leaves the order of the offers out of the comparison.
        if (offer.Wish != nullptr) offered.insert(offer.Wish->ID);
    }
    EXPECT_EQ(offered, (std::set{ZeusSpecial, ZeusDash, ZeusLegend})) << "the legend comes when nothing else is left";
}

TEST_F(GodWishDataHandlerTest, AGodCanHaveWeightsOfHisOwn) {
    // The last row has to be another one than that of the room: on the same row, setting the
    // room's weight for the highest quality to 0 would undo the 100 given here.
    const int own = Table().GodWishAlgorithm.back().ID;
    auto& weights = Change(Table().GodWishAlgorithmByID.At(own));
    weights.LegendWishRandonWeight = 0, weights.DoubleWishRandonWeight = 0;
    weights.WhiteQualityRandomWeight = weights.BlueQualityRandomWeight = weights.PurpleQualityRandomWeight = 0;
    weights.OrangeQualityRandomWeight = 100, m_Weights.OrangeQualityRandomWeight = 0;
    Change(*Table().FlagstoneByGodType.Find(GodType::Zeus)).AlgorithmID = own;
    for (const GodType god : {GodType::Zeus, GodType::Athena}) {
        for (const auto& offer : m_Rules.GodWish.GetGodWishes(god)) {
            EXPECT_EQ(offer.Quality == 4, god == GodType::Zeus) << offer.Wish->Name;
        }
    }
}

TEST_F(GodWishDataHandlerTest, AWishThatReplacesAnotherIsBetter) {
    m_Weights.LegendWishRandonWeight = m_Weights.DoubleWishRandonWeight = 0;
    // The three main slots are filled below, and these weights make the first offer a main wish
    // for the attack slot. It therefore always replaces AthenaAttack.
    m_Weights.FullMainWishRandomWeight = 100, m_Weights.FullMinorWishRandomWeight = 0;
    m_Weights.NormalAttackRandomWeight = 100;
    m_Weights.SpecialAttackRandomWeight = m_Weights.DashRandomWeight = 0;
    // The new quality is one above the replaced one and stops at 4: 1 becomes 2, 3 becomes 4, and
    // 4 stays 4.
    for (const auto& [owned, offered] : {std::pair(1, 2), {3, 4}, {4, 4}}) {
        m_Hero.GodWish().Clear();
        Own(AthenaAttack, owned), Own(AthenaSpecial), Own(AthenaDash);
        const auto offer = m_Rules.GodWish.GetGodWishes(GodType::Zeus).front();
        EXPECT_EQ(offer.Wish->ID, ZeusAttack);
        EXPECT_EQ(offer.Quality, offered);
    }
}

TEST_F(GodWishDataHandlerTest, NoWishIsOfferedTwice) {
    for (const int wish : {ZeusAttack, ZeusSpecial, ZeusMinor}) Own(wish);
    // Offers are drawn at random, so many rounds are needed to notice an owned wish that slips in
    // now and then.
    for (int time = 0; time < 30; time++) {
        for (const auto& offer : m_Rules.GodWish.GetGodWishes(GodType::Zeus)) {
            EXPECT_FALSE(m_Hero.GodWish().AlreadyOwned(offer.Wish->ID)) << offer.Wish->Name;
        }
    }
}

TEST_F(GodWishDataHandlerTest, KindsOfWishesAreDrawnByTheirWeights) {
    auto& legend = Change(Table().GodWishByID.At(ZeusLegend));
    // Without its prerequisites the legend can be offered to a hero who has no wishes yet.
    legend.PrepositionGroups.clear(), legend.PrepositionCounts.clear();
    const struct {
        int Legend, Common;
        std::vector<WishType> Offers;
    } cases[] = {{100, 0, {WishType::Legend, WishType::Minor, WishType::Main}},  // there is only one legend
                 {0, 100, {WishType::Main, WishType::Main, WishType::Main}}};
    for (const auto& [legendWeight, common, offers] : cases) {
        // In the first case the weight for common wishes is 0, yet they fill the second and third
        // place, because the one legend is already in the offer.
        m_Weights.LegendWishRandonWeight = legendWeight, m_Weights.CommonWishRandonWeight = common;
        m_Weights.DoubleWishRandonWeight = 0;
        for (int time = 0; time < 10; time++) {
            std::vector<WishType> kinds;
            for (const auto& offer : m_Rules.GodWish.GetGodWishes(GodType::Zeus)) kinds.push_back(offer.Wish->WishType);
            EXPECT_EQ(kinds, offers);
        }
    }
}

TEST_F(GodWishDataHandlerTest, TwofoldWishesHaveAWeightOfTheirOwn) {
    auto& twofold = Change(Table().GodWishByID.At(ZeusDouble));
    // As for the legend, no prerequisites may stand in the way, or a weight of 100 could not bring
    // this wish to the first place.
    twofold.PrepositionGroups.clear(), twofold.PrepositionCounts.clear();
    m_Weights.LegendWishRandonWeight = 0;
    for (const int weight : {100, 0}) {
        m_Weights.DoubleWishRandonWeight = weight, m_Weights.CommonWishRandonWeight = 100 - weight;
        for (int time = 0; time < 10; time++) {
            const auto offers = m_Rules.GodWish.GetGodWishes(GodType::Zeus);
            EXPECT_EQ(offers.front().Wish->ID == ZeusDouble, weight == 100);
        }
    }
}

TEST_F(GodWishDataHandlerTest, ThreeWishesAreOfferedToRiseAndOthersIfThereAreMore) {
    Own(HermesHand), Own(ZeusLegend), Own(Talent);  // the levels of these wishes never rise
    EXPECT_TRUE(m_Rules.GodWish.GetIntensifyWishes().empty());
    Own(ZeusAttack), Own(AthenaSpecial), Own(ZeusMinor);
    const auto offered = m_Rules.GodWish.GetIntensifyWishes();
    // The set drops duplicates, so a size of 3 means three different wishes.
    EXPECT_EQ(std::set(offered.begin(), offered.end()).size(), 3u);
    // Three wishes that can rise are all on offer already, and a new list could show nothing else.
    // The fourth one makes a refresh worthwhile.
    EXPECT_FALSE(GodWishDataHandler::IsIntensifyListRefreshable());
    Own(ZeusDash);
    EXPECT_TRUE(GodWishDataHandler::IsIntensifyListRefreshable());
}

TEST_F(GodWishDataHandlerTest, EachOfTheWishesToRiseHasItsOwnWeights) {
    // Enough of both kinds for the three picks below: three main wishes, and with the descent a
    // second minor one, which the third pick needs.
    for (const int wish : {ZeusAttack, ZeusSpecial, AthenaDash, ZeusMinor, ZeusBefall}) Own(wish);
    auto& weights = Change(Table().IntensifyAlgorithmByID.At(m_Room.LevelData->IntensifyAlgorithmID));
    weights.FirstTimeMainRandomWeight = 0, weights.FirstTimeMinorRandomWeight = 100;
    weights.SecondTimeMainRandomWeight = 100, weights.SecondTimeMinorRandomWeight = 0;
    weights.ThirdTimeMainRandomWeight = 0, weights.ThirdTimeMinorRandomWeight = 100;
    std::vector<WishType> kinds;
    for (const auto* const wish : m_Rules.GodWish.GetIntensifyWishes()) {
        kinds.push_back(wish->Configuration().WishType);
    }
    EXPECT_EQ(kinds, (std::vector{WishType::Minor, WishType::Main, WishType::Minor}));
}

TEST_F(GodWishDataHandlerTest, TheRarestWishesAreShownFirst) {
    int last = 1000;
    for (const int wish : {ZeusAttack, ZeusSpecial, ZeusDash, ZeusDouble, ZeusLegend, ZeusBefall,
                           ZeusMinor}) {  // in this order for all qualities
        const Tables::GodWish& row = Table().GodWishByID.At(wish);
        // Compares the highest quality of a kind with the lowest quality of the kind before it, so
        // the priorities of two kinds must not overlap. The start of 1000 is just an upper bound
        // for the first kind.
        EXPECT_LT(GodWishDataHandler::GetWishAbilityPriority(&row, 4), last) << row.Name;
        last = GodWishDataHandler::GetWishAbilityPriority(&row, 1);
    }
}

// By the contrast that guidelines for readable text ask of small letters.
TEST_F(GodWishDataHandlerTest, NamesOfAllQualitiesStandOutFromWhatIsAroundThem) {
    // Relative luminance, with a power of 2.2 as an approximation of the sRGB curve. The added
    // 0.05 belongs to the contrast formula and keeps the divisor above zero: white gives 1.05 and
    // black 0.05, a ratio of 21.
    const auto lightness = [](Engine::Color colour) {
        return 0.2126f * std::pow(colour.r, 2.2f) + 0.7152f * std::pow(colour.g, 2.2f) +
               0.0722f * std::pow(colour.b, 2.2f) + 0.05f;
    };
    for (const auto& [type, quality] :
         {std::pair(WishType::Minor, 1), std::pair(WishType::Minor, 2), std::pair(WishType::Minor, 3),
          std::pair(WishType::Main, 4), std::pair(WishType::Legend, 1), std::pair(WishType::Legend, 2)}) {
        const Engine::Color outline = GodWishDataHandler::GetQualityOutlineColor(type, quality);
        const float name = lightness(GodWishDataHandler::GetQualityColor(type, quality)),
                    around = lightness(outline.a > 0 ? outline : Engine::Color{0.024f, 0.02f, 0.06f, 1});
        EXPECT_GT(std::max(name, around) / std::min(name, around), 4.5f) << int(type) << " " << quality;
    }
}

}  // namespace
}  // namespace Ashvane
