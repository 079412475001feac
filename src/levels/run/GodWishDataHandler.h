#pragma once

#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "abilities/GodWishAbility.h"
#include "data/rows/GodWish.h"
#include "data/rows/GodWishAlgorithm.h"
#include "engine/base/Maths.h"
#include "levels/run/BaseDataHandler.h"

namespace Ashvane::Level::Data::Ability {

// A wish that a god offers, unlike `Gameplay::GodWishAbility`, which the hero owns. `Wish` may be none.
struct GodWishAbility {
    const Tables::GodWish* Wish = nullptr;
    int Quality = 0;  // 1 to 4
};

}  // namespace Ashvane::Level::Data::Ability

namespace Ashvane {

// Chooses the god behind an exit and the wishes on offer. Both depend on the hero's present wishes.
class GodWishDataHandler : public BaseDataHandler {
public:
    using Offer = Level::Data::Ability::GodWishAbility;
    enum class WishCategory { None, Common, Double, Legend };  // Common: a main or a minor wish
    using Wishes = std::vector<const Tables::GodWish*>;

    // The wishes of all gods with a stone; filled at the first call.
    const std::map<Tables::GodType, Wishes>& GodWishesDic();

    // Draws the god for an exit. None when no god has anything to offer.
    Tables::GodType GetGodType();
    std::vector<Offer> GetGodWishes(Tables::GodType godType);           // at most three
    std::vector<Gameplay::GodWishAbility*> GetIntensifyWishes() const;  // at most three of the hero's wishes

    static bool IsChooseListRefreshable(Tables::GodType) { return true; }
    static bool IsIntensifyListRefreshable();
    static bool IsWishCanIntensify(const Tables::GodWish& wish);
    static bool IsWishAvailable(const Tables::GodWish& wish);
    static bool GetOwnedWishBySlot(Tables::WishSlot slot, Gameplay::GodWishAbility*& owned);

    static Engine::Color GetQualityColor(Tables::WishType wishType, int quality);
    // The outline that makes texts of this quality's colour readable on a dark ground; clear where they need none.
    static Engine::Color GetQualityOutlineColor(Tables::WishType wishType, int quality);
    static std::string_view GetQualityName(Tables::WishType wishType, int quality);
    static std::string GetShownValue(const Tables::GodWish& wish, float value);  // "12", or "15%"
    // The wish with the highest value is shown first.
    static int GetWishAbilityPriority(const Tables::GodWish* wish, int quality);

private:
    using Wish = const Tables::GodWish*;
    using Slots = std::set<Tables::WishSlot>;

    static Slots GetFilledSlots();
    Wishes GetAvailableWishesByType(Tables::GodType godType, Tables::WishType wishType);
    bool IsGodWishesFull(Tables::GodType godType);
    bool IsGeneratedGodStillAvailable(Tables::GodType godType);
    static float GetOwnedMatterChance(int ownedGods);

    static const Tables::GodWishAlgorithm& GetAlgorithm(Tables::GodType godType);

    // The state of drawing one set of offers.
    struct Draw {
        const Tables::GodWishAlgorithm& Algorithm;
        Wishes Main, Minor;
        Slots Filled = GetFilledSlots();  // slots in which the hero has a main wish
        // Slots for which this set offers no main wish yet.
        Slots FreeSlots{Tables::WishSlot::NormalAttack, Tables::WishSlot::SpecialAttack, Tables::WishSlot::Dash};
        int CommonCount = 0;  // common wishes in this set
        int CommonMade = 0;
    };
    static std::vector<WishCategory> DrawCategories(const Draw& draw, std::size_t doubles, std::size_t legends);
    static Offer GetCommonWish(Draw& draw);
    static Tables::WishType ChooseKind(const Draw& draw);
    static Offer GetMainWish(Draw& draw, int quality);
    static Offer GetMainAbilityWhenNoMinor(Draw& draw, int quality);
    static Offer GetMainFor(Draw& draw, bool seeksNewSlot, int quality);
    static bool Suits(const Draw& draw, const Tables::GodWish& wish, bool seeksNewSlot);
    static Offer TakeMain(Draw& draw, Tables::WishSlot slot, int quality, bool replaces);
    static Offer GetMinorAbility(Draw& draw, int quality);
    static Offer GetSpecialWishFromPool(Wishes& pool);
    static bool AnyFreeSlotUnfilled(const Draw& draw);

    std::map<Tables::GodType, Wishes> m_GodWishesDic;  // filled at the first call of `GodWishesDic`
};

}  // namespace Ashvane
