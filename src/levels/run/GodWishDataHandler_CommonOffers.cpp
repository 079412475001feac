#include <algorithm>
#include <iterator>
#include <optional>

#include "abilities/GodWishDirector.h"
#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "data/DataTableSystem.h"
#include "levels/GameLevelSystem.h"
#include "levels/GameLevelSystemDefine.h"
#include "levels/run/DrawSome.h"
#include "levels/run/GodWishDataHandler.h"
#include "levels/run/WishWeights.h"

// The part of `GodWishDataHandler` that chooses main and minor wishes, and wishes whose level can rise.
namespace Ashvane {

namespace {

using Tables::WishSlot;

constexpr int MaxQuality = GameLevelSystemDefine::GodWish::MaxQuality;
constexpr int IntensifyWishCount = 3;  // wishes that one choice offers to raise

const Gameplay::GodWishAbility* OwnedAt(WishSlot slot) {
    const PlayerActor* const hero = Hero();
    return hero != nullptr ? hero->GodWish().TryGetAtSlot(slot) : nullptr;
}

// The quality for a new wish in this slot: one better than that of the wish it replaces, if there is one.
int RaisedQuality(WishSlot slot, int quality) {
    const Gameplay::GodWishAbility* const owned = OwnedAt(slot);
    return owned != nullptr ? std::min(owned->Quality() + 1, MaxQuality) : quality;
}

}  // namespace

bool GodWishDataHandler::AnyFreeSlotUnfilled(const Draw& draw) {
    return std::ranges::any_of(draw.FreeSlots, [&](WishSlot slot) { return !draw.Filled.contains(slot); });
}

GodWishDataHandler::Offer GodWishDataHandler::GetMainWish(Draw& draw, int quality) {
    const bool allFilled = draw.Filled.size() >= GameLevelSystemDefine::GodWish::NumOfMainWishSlot;
    if (draw.Filled.empty() || allFilled) {
        const std::optional<WishSlot> slot = WishWeights::GetSlotRandomly(draw.Algorithm, draw.FreeSlots);
        const bool isThere = slot && std::ranges::any_of(draw.Main, [&](Wish wish) { return wish->WishSlot == *slot; });
        return isThere ? TakeMain(draw, *slot, quality, allFilled) : GetMinorAbility(draw, quality);
    }
    const bool seeksNewSlot = AnyFreeSlotUnfilled(draw) && WishWeights::IsGenEmptySlot(draw.Algorithm);
    const bool isAny = std::ranges::any_of(draw.Main, [&](Wish wish) { return Suits(draw, *wish, seeksNewSlot); });
    return isAny ? GetMainFor(draw, seeksNewSlot, quality) : GetMinorAbility(draw, quality);
}

GodWishDataHandler::Offer GodWishDataHandler::GetMainAbilityWhenNoMinor(Draw& draw, int quality) {
    return GetMainFor(draw, AnyFreeSlotUnfilled(draw), quality);
}

bool GodWishDataHandler::Suits(const Draw& draw, const Tables::GodWish& wish, bool seeksNewSlot) {
    const bool isFilled = draw.Filled.contains(wish.WishSlot);
    return seeksNewSlot ? draw.FreeSlots.contains(wish.WishSlot) && !isFilled : isFilled;
}

// Draws a main wish for a slot that isn't used yet in this set of offers; an empty offer when there is none.
GodWishDataHandler::Offer GodWishDataHandler::GetMainFor(Draw& draw, bool seeksNewSlot, int quality) {
    Slots slots;
    for (const Wish wish : draw.Main) {
        if (Suits(draw, *wish, seeksNewSlot) && draw.FreeSlots.contains(wish->WishSlot)) slots.insert(wish->WishSlot);
    }
    const std::optional<WishSlot> slot = WishWeights::GetSlotRandomly(draw.Algorithm, slots);
    return slot ? TakeMain(draw, *slot, quality, !seeksNewSlot) : Offer();
}

GodWishDataHandler::Offer GodWishDataHandler::TakeMain(Draw& draw, WishSlot slot, int quality, bool replaces) {
    Wishes candidates;
    std::ranges::copy_if(draw.Main, std::back_inserter(candidates), [&](Wish wish) { return wish->WishSlot == slot; });
    const Wish chosen = DrawOne(candidates);
    std::erase(draw.Main, chosen);
    draw.FreeSlots.erase(slot);
    return {chosen, replaces ? RaisedQuality(slot, quality) : quality};
}

GodWishDataHandler::Offer GodWishDataHandler::GetMinorAbility(Draw& draw, int quality) {
    const auto isBefall = [](Wish wish) { return wish->WishSlot == WishSlot::Befall; };
    Wishes candidates;
    if (OwnedAt(WishSlot::Befall) != nullptr && WishWeights::IsBefall(draw.Algorithm)) {
        std::ranges::copy_if(draw.Minor, std::back_inserter(candidates), isBefall);
    }
    if (candidates.empty()) {
        std::set<int> layers;
        for (const Wish wish : draw.Minor) {
            if (!isBefall(wish)) layers.insert(wish->Layer);
        }
        const std::optional<int> layer = WishWeights::GetMinorWishLayer(draw.Algorithm, layers);
        std::ranges::copy_if(draw.Minor, std::back_inserter(candidates),
                             [&](Wish wish) { return wish->Layer == layer; });
    }
    if (candidates.empty()) return {};
    const Wish chosen = DrawOne(candidates);
    std::erase(draw.Minor, chosen);
    return {chosen, isBefall(chosen) ? RaisedQuality(WishSlot::Befall, quality) : quality};
}

// Wishes whose level can rise

bool GodWishDataHandler::IsWishCanIntensify(const Tables::GodWish& wish) {
    const bool isCommon = wish.WishType == Tables::WishType::Main || wish.WishType == Tables::WishType::Minor;
    return isCommon && wish.Category == Tables::WishCategory::God && wish.GodType != Tables::GodType::Hermes;
}

std::vector<Gameplay::GodWishAbility*> GodWishDataHandler::GetIntensifyWishes() const {
    const PlayerActor* const hero = Hero();
    const GameLevelRoom* const room = CurrentRoom();
    if (hero == nullptr || room == nullptr) return {};
    std::vector<Gameplay::GodWishAbility*> main, minor, chosen;
    for (const auto& wish : hero->GodWish().GetOwned()) {
        if (!IsWishCanIntensify(wish->Configuration())) continue;
        (wish->Configuration().WishType == Tables::WishType::Main ? main : minor).push_back(wish.get());
    }
    const Tables::IntensifyAlgorithm* const algorithm =
        Table().IntensifyAlgorithmByID.Find(room->LevelData->IntensifyAlgorithmID);
    for (int pick = 1; pick <= IntensifyWishCount && !(main.empty() && minor.empty()); pick++) {
        bool takesMain = minor.empty();
        if (!main.empty() && !minor.empty() && algorithm != nullptr) {
            takesMain = WishWeights::GetIntensifyWishType(*algorithm, pick) == Tables::WishType::Main;
        }
        chosen.push_back(DrawOne(takesMain ? main : minor));
    }
    return chosen;
}

bool GodWishDataHandler::IsIntensifyListRefreshable() {
    const PlayerActor* const hero = Hero();
    if (hero == nullptr) return false;
    const auto canRise = [](const auto& wish) { return IsWishCanIntensify(wish->Configuration()); };
    return std::ranges::count_if(hero->GodWish().GetOwned(), canRise) > IntensifyWishCount;
}

bool GodWishDataHandler::GetOwnedWishBySlot(WishSlot slot, Gameplay::GodWishAbility*& owned) {
    const PlayerActor* const hero = Hero();
    owned = hero != nullptr ? hero->GodWish().TryGetAtSlot(slot) : nullptr;
    return owned != nullptr;
}

}  // namespace Ashvane
