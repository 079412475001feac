/*
 * Chooses which god stands behind an exit and which wishes that god offers. `GetGodType` weighs
 * gods the hero already knows against new ones, using the owned wishes and the gods already given
 * out in the room. `GetGodWishes` then works in two stages: it draws a category for each slot, and
 * afterwards fills each category with a wish from the matching pool. Both start from
 * `GodWishesDic`, a grouping of the wish table by god that is made on first use, and filter it by
 * what the hero owns.
 */
#include "levels/run/GodWishDataHandler.h"

#include <algorithm>

#include "abilities/GodWishDirector.h"
#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "core/helpers/RandomUtility.h"
#include "data/DataTableSystem.h"
#include "engine/base/Random.h"
#include "levels/GameLevelSystem.h"
#include "levels/GameLevelSystemDefine.h"
#include "levels/run/DrawSome.h"
#include "levels/run/WishWeights.h"

namespace Ashvane {

namespace {

using Tables::GodType;
using Tables::WishType;

const GodWishDirector* HeroWishes() {  // none without a hero
    const PlayerActor* const hero = Hero();
    return hero != nullptr ? &hero->GodWish() : nullptr;
}

const GodWishDirector::Wishes& OwnedWishes() {
    // It is static because a reference to it is returned; callers can thus loop over the wishes
    // without asking whether there is a hero.
    static const GodWishDirector::Wishes None;
    const GodWishDirector* const wishes = HeroWishes();
    return wishes != nullptr ? wishes->GetOwned() : None;
}

}  // namespace

const std::map<GodType, GodWishDataHandler::Wishes>& GodWishDataHandler::GodWishesDic() {
    if (!m_GodWishesDic.empty()) return m_GodWishesDic;
    for (const Tables::GodWish& wish : Table().GodWish) {
        // A god without a flagstone is left out entirely, so later lookups of a flagstone by a god
        // from this map succeed.
        const bool isOffered =
            wish.Category == Tables::WishCategory::God && Table().FlagstoneByGodType.Find(wish.GodType) != nullptr;
        if (isOffered) m_GodWishesDic[wish.GodType].push_back(&wish);
    }
    return m_GodWishesDic;
}

const Tables::GodWishAlgorithm& GodWishDataHandler::GetAlgorithm(GodType godType) {
    const int own = Table().FlagstoneByGodType.At(godType).AlgorithmID;
    // An `AlgorithmID` of 0 means that the current room's level decides. In that case there must
    // be a current room with level data.
    return Table().GodWishAlgorithmByID.At(own != 0 ? own : CurrentRoom()->LevelData->GodWishAlgorithmID);
}

bool GodWishDataHandler::IsWishAvailable(const Tables::GodWish& wish) {
    const GodWishDirector* const wishes = HeroWishes();
    // Without a hero there is nothing to check against, so every wish counts as available.
    return wishes == nullptr || (!wishes->AlreadyOwned(wish.ID) && wishes->CheckPreposition(wish));
}

GodWishDataHandler::Wishes GodWishDataHandler::GetAvailableWishesByType(GodType godType, WishType wishType) {
    const auto pool = GodWishesDic().find(godType);
    if (pool == GodWishesDic().end()) return {};
    Wishes wishes;
    for (const Wish wish : pool->second) {
        if (wish->WishType == wishType && IsWishAvailable(*wish)) wishes.push_back(wish);
    }
    return wishes;
}

// The god behind an exit

GodType GodWishDataHandler::GetGodType() {
    std::set<GodType> owned;
    int hermesWishes = 0;
    for (const auto& wish : OwnedWishes()) {
        const Tables::GodWish& row = wish->Configuration();
        if (row.Category != Tables::WishCategory::God) continue;
        // Hermes is counted apart and kept out of `owned`, because he has a chance of his own
        // below and must not raise the chance of meeting a known god.
        row.GodType == GodType::Hermes ? void(hermesWishes++) : void(owned.insert(row.GodType));
    }
    const auto& pool = GodWishesDic();
    std::vector<GodType> gods;
    for (const auto& [god, wishes] : pool) gods.push_back(god);
    if (HeroWishes() == nullptr) return gods.empty() ? GodType::None : DrawOne(gods);

    const GameLevelRoom* const room = CurrentRoom();
    const auto& hermesChance = Table().GetKeyValue_Global().HermesChance;
    // The number of Hermes wishes owned is the index into the list of chances, so the list's
    // length also limits how many he can give this way. An entry of 0.2 becomes 20 percent.
    if (room != nullptr && room->FollowUpLevelIndex != 1 && hermesWishes < int(hermesChance.size())) {
        const float percent = hermesChance[std::size_t(hermesWishes)] * 100;
        if (percent != 0 && percent >= Engine::Random::Float(1, 100)) return GodType::Hermes;
    }
    const bool repeats = GetOwnedMatterChance(int(owned.size())) >= Engine::Random::Float(1, 100);
    const auto isGiven = [&](GodType god) {
        return room != nullptr && std::ranges::find(room->GeneratedGods, god) != room->GeneratedGods.end();
    };
    std::vector<GodType> known, fresh;
    for (const GodType god : gods) {
        // A god already given out in this room is not drawn again for another exit.
        if (isGiven(god)) continue;
        // A known god needs something left to offer. A new god is not checked for that, and Hermes
        // is kept out because he was rolled for above.
        if (owned.contains(god) && IsGeneratedGodStillAvailable(god)) known.push_back(god);
        if (!owned.contains(god) && god != GodType::Hermes) fresh.push_back(god);
    }
    const bool allOwned = std::ranges::all_of(gods, [&](GodType god) { return owned.contains(god); });
    const bool onlyOneAndSpent = owned.size() == 1 && !IsGeneratedGodStillAvailable(*owned.begin());
    // A successful roll takes a known god if there is one and a new god otherwise; a failed roll
    // does the reverse. Two cases override the roll: when all gods are owned only known ones are
    // left, and when the single owned god has nothing more to give, a new one is taken. If the
    // chosen list is empty, the exit gets no god.
    const bool takesKnown = allOwned || (!onlyOneAndSpent && (repeats ? !known.empty() : fresh.empty()));
    std::vector<GodType>& chosen = takesKnown ? known : fresh;
    return chosen.empty() ? GodType::None : DrawOne(chosen);
}

// The chance in percent to meet a known god again. It rises with the number of gods whose wishes the hero owns.
float GodWishDataHandler::GetOwnedMatterChance(int ownedGods) {
    const auto& chances = Table().GetKeyValue_Global().OwnedGodWishChance;
    // The first entry belongs to one owned god. With two gods and a second entry of 0.15 the
    // result is 0.15 * 100 * 2 = 30 percent. No gods, or more gods than entries, give 0, which
    // cannot reach a roll that starts at 1.
    if (ownedGods == 0 || int(chances.size()) < ownedGods) return 0;
    return chances[std::size_t(ownedGods - 1)] * 100 * float(ownedGods);
}

// The god must be in `GodWishesDic`, as `At` throws otherwise; `IsGeneratedGodStillAvailable`
// checks this before it calls.
bool GodWishDataHandler::IsGodWishesFull(GodType godType) {
    constexpr std::size_t SlotCount = GameLevelSystemDefine::GodWish::NumOfAllWishSlot;
    const auto& owned = OwnedWishes();
    const auto isCommon = [](Wish wish) {
        return wish->WishType == WishType::Main || wish->WishType == WishType::Minor;
    };
    const auto isHis = [&](const auto& wish) { return wish->Configuration().GodType == godType; };
    return owned.size() >= SlotCount &&
           std::ranges::count_if(owned, isHis) == std::ranges::count_if(GodWishesDic().at(godType), isCommon);
}

bool GodWishDataHandler::IsGeneratedGodStillAvailable(GodType godType) {
    if (!GodWishesDic().contains(godType)) return false;
    // If he is the only god in the tables he stays available whatever the hero owns. Otherwise a
    // full god still counts while a double or legend wish can be had.
    return GodWishesDic().size() == 1 || !IsGodWishesFull(godType) ||
           !GetAvailableWishesByType(godType, WishType::Double).empty() ||
           !GetAvailableWishesByType(godType, WishType::Legend).empty();
}

// The god's offers

GodWishDataHandler::Slots GodWishDataHandler::GetFilledSlots() {
    Slots filled;
    for (const auto& wish : OwnedWishes()) {
        const Tables::GodWish& row = wish->Configuration();
        const bool isMain = row.Category == Tables::WishCategory::God && row.WishType == WishType::Main;
        if (isMain) filled.insert(row.WishSlot);
    }
    return filled;
}

std::vector<GodWishDataHandler::Offer> GodWishDataHandler::GetGodWishes(GodType godType) {
    Draw draw{GetAlgorithm(godType), GetAvailableWishesByType(godType, WishType::Main),
              GetAvailableWishesByType(godType, WishType::Minor)};
    Wishes doubles = GetAvailableWishesByType(godType, WishType::Double);
    Wishes legends = GetAvailableWishesByType(godType, WishType::Legend);
    // The categories are drawn for all slots before any wish, because `ChooseKind` needs to know
    // how many of them are common.
    const std::vector<WishCategory> categories = DrawCategories(draw, doubles.size(), legends.size());
    draw.CommonCount = int(std::ranges::count(categories, WishCategory::Common));

    std::vector<Offer> offers;
    for (const WishCategory category : categories) {
        if (category == WishCategory::Common) {
            offers.push_back(GetCommonWish(draw));
            // Counted after the wish is made, so `ChooseKind` sees 0 for the first common wish and
            // 1 for the second.
            draw.CommonMade++;
        } else {
            offers.push_back(GetSpecialWishFromPool(category == WishCategory::Legend ? legends : doubles));
        }
    }
    return offers;
}

std::vector<GodWishDataHandler::WishCategory> GodWishDataHandler::DrawCategories(const Draw& draw, std::size_t doubles,
                                                                                 std::size_t legends) {
    struct Candidate {
        WishCategory Category;
        int Weight;
        std::size_t Left;  // wishes of this category that are left
    };
    std::vector<Candidate> candidates{
        {WishCategory::Common, draw.Algorithm.CommonWishRandonWeight, draw.Main.size() + draw.Minor.size()}};
    if (doubles > 0) candidates.push_back({WishCategory::Double, draw.Algorithm.DoubleWishRandonWeight, doubles});
    if (legends > 0) candidates.push_back({WishCategory::Legend, draw.Algorithm.LegendWishRandonWeight, legends});

    std::vector<WishCategory> drawn;
    for (int i = 0; i < GameLevelSystemDefine::GodWish::FlagstoneWishSlotNum; i++) {
        // Used-up categories must go before the weights are built. With one double wish left, a
        // second double can't be drawn, so a category never promises more wishes than its pool
        // holds.
        std::erase_if(candidates, [](const Candidate& candidate) { return candidate.Left == 0; });
        std::vector<RandomWeightObject> weights;
        for (const Candidate& candidate : candidates)
            weights.push_back({int(candidate.Category), float(candidate.Weight)});
        const RandomWeightObject* const chosen = RandomUtility::WeightRandom(weights, RandomDataType::GodWishType);
        if (chosen == nullptr) continue;
        // The weights were filled in the order of the candidates, so the position of the chosen
        // weight is also the candidate's index. Filtering one list without the other would break
        // this.
        Candidate& candidate = candidates[std::size_t(chosen - weights.data())];
        candidate.Left--;
        drawn.push_back(candidate.Category);
    }
    return drawn;
}

// Takes the wish out of the caller's list, so that the same double or legend can't fill two slots
// of one offer.
GodWishDataHandler::Offer GodWishDataHandler::GetSpecialWishFromPool(Wishes& pool) {
    return pool.empty() ? Offer() : Offer{DrawOne(pool), 1};
}

WishType GodWishDataHandler::ChooseKind(const Draw& draw) {
    constexpr std::size_t MainSlots = GameLevelSystemDefine::GodWish::NumOfMainWishSlot;
    if (draw.Main.empty()) return WishType::Minor;
    // Some slots went to other categories. With exactly two common wishes the first is minor and
    // the second main; with any other number all are minor.
    if (draw.CommonCount < GameLevelSystemDefine::GodWish::FlagstoneWishSlotNum) {
        return draw.CommonCount == 2 && draw.CommonMade == 1 ? WishType::Main : WishType::Minor;
    }
    // All slots are common from here on. A hero without a main wish is offered main wishes only;
    // with every main slot filled the weights decide each time; in between, the first is main, the
    // second minor and the rest are left to the weights.
    if (draw.Filled.empty()) return WishType::Main;
    if (draw.Filled.size() >= MainSlots) return WishWeights::GetMainOrMinorWishType(draw.Algorithm, true);
    if (draw.CommonMade < 2) return draw.CommonMade == 0 ? WishType::Main : WishType::Minor;
    return WishWeights::GetMainOrMinorWishType(draw.Algorithm, false);
}

GodWishDataHandler::Offer GodWishDataHandler::GetCommonWish(Draw& draw) {
    const WishType kind = ChooseKind(draw);
    const int quality = WishWeights::GetWishQualityRandomly(draw.Algorithm);
    if (kind == WishType::Main) return GetMainWish(draw, quality);
    const Offer minor = GetMinorAbility(draw, quality);
    // When no minor wish can be found, a main one takes its place with the quality already drawn,
    // so the slot need not stay empty.
    return minor.Wish != nullptr ? minor : GetMainAbilityWhenNoMinor(draw, quality);
}

}  // namespace Ashvane
