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

// A wish that is offered; an offer may be empty.
struct GodWishAbility {
    const Tables::GodWish* Wish = nullptr;
    int Quality = 0;  // 1 to 4
};

}  // namespace Ashvane::Level::Data::Ability

namespace Ashvane {

// Chooses the god behind an exit and the wishes that he offers. How the hero stands decides, which is read anew each
// time.
class GodWishDataHandler : public BaseDataHandler {
public:
    using Offer = Level::Data::Ability::GodWishAbility;
    enum class WishCategory { None, Common, Double, Legend };  // common: a main or a minor one
    using Wishes = std::vector<const Tables::GodWish*>;

    const std::map<Tables::GodType, Wishes>& GodWishesDic();  // all that gods with a stone can offer

    Tables::GodType GetGodType();                                       // None: nobody has anything to offer
    std::vector<Offer> GetGodWishes(Tables::GodType godType);           // three at most
    std::vector<Gameplay::GodWishAbility*> GetIntensifyWishes() const;  // of those he owns; three at most

    static bool IsChooseListRefreshable(Tables::GodType) { return true; }
    static bool IsIntensifyListRefreshable();
    static bool IsWishCanIntensify(const Tables::GodWish& wish);
    static bool IsWishAvailable(const Tables::GodWish& wish);
    static bool GetOwnedWishBySlot(Tables::WishSlot slot, Gameplay::GodWishAbility*& owned);

    static Engine::Color GetQualityColor(Tables::WishType wishType, int quality);
    static std::string_view GetQualityName(Tables::WishType wishType, int quality);
    static std::string GetShownValue(const Tables::GodWish& wish, float value);   // "12", or "15%"
    static int GetWishAbilityPriority(const Tables::GodWish* wish, int quality);  // the highest is shown first

private:
    using Wish = const Tables::GodWish*;
    using Slots = std::set<Tables::WishSlot>;

    Wishes GetAvailableWishesByType(Tables::GodType godType, Tables::WishType wishType);
    bool IsGodWishesFull(Tables::GodType godType);
    bool IsGeneratedGodStillAvailable(Tables::GodType godType);
    static float GetOwnedMatterChance(int ownedGods);

    static const Tables::GodWishAlgorithm& GetAlgorithm(Tables::GodType godType);

    // One set of offers while it is drawn.
    struct Draw {
        const Tables::GodWishAlgorithm& Algorithm;
        Wishes Main, Minor;
        Slots FreeSlots{Tables::WishSlot::NormalAttack, Tables::WishSlot::SpecialAttack, Tables::WishSlot::Dash};
        int CommonCount = 0;  // of this set
        int CommonMade = 0;
    };
    std::vector<WishCategory> DrawCategories(const Draw& draw, std::size_t doubles, std::size_t legends) const;
    Offer GetCommonWish(Draw& draw) const;
    Tables::WishType ChooseKind(const Draw& draw) const;
    Offer GetMainWish(Draw& draw, int quality) const;
    Offer GetMainAbilityWhenNoMinor(Draw& draw, int quality) const;
    Offer GetMainFor(Draw& draw, bool seeksNewSlot, int quality) const;
    bool Suits(const Draw& draw, const Tables::GodWish& wish, bool seeksNewSlot) const;
    static Offer TakeMain(Draw& draw, Tables::WishSlot slot, int quality, bool replaces);
    static Offer GetMinorAbility(Draw& draw, int quality);
    static Offer GetSpecialWishFromPool(Wishes& pool);

    bool IsFilled(Tables::WishSlot slot) const { return m_OwnedMainWishSlot.contains(slot); }
    bool AnyFreeSlotUnfilled(const Draw& draw) const;

    std::map<Tables::GodType, Wishes> m_GodWishesDic;  // of all gods with a flagstone; made at the first use
    Slots m_OwnedMainWishSlot;                         // as they were when the exits of this room were drawn
};

}  // namespace Ashvane
