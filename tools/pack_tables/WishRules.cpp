/*
 * Checks the wish tables against the rules that the game needs, passing each condition to the
 * Checker together with the row and column, or the table, to blame. CheckWishes first makes sure
 * that every type, slot and god occurs, then goes through the wishes one by one, and ends with the
 * tables for flagstones and raised wishes. Needs and cards are checked for every wish, but the
 * rules for offers only for wishes of the gods.
 */
#include <cmath>
#include <set>

#include "Checker.h"
#include "Rules.h"
#include "data/rows/DescribeEnumerations.h"

using namespace Tables;

namespace {

bool IsSingle(const GodWish& wish) { return wish.WishType == WishType::Legend || wish.WishType == WishType::Double; }

// A golden guava raises an owned wish, so every hero who finds one must own a wish with several levels. Hermes' wishes,
// legends and doubles have one level; so Hermes must not offer main wishes, which would replace others in their slots.
void CheckOffer(Checker& check, const GodWish& wish) {
    const bool isHermes = wish.GodType == GodType::Hermes;
    check.Require(wish.QualityList.size() == (IsSingle(wish) ? 1 : 4), wish, &GodWish::QualityList,
                  "legends and doubles have one quality, other wishes of a god four");
    // Only the wishes named in the message are held to exactly one level; the others may have one
    // or several.
    check.Require(wish.LevelList.size() == 1 || !(IsSingle(wish) || isHermes), wish, &GodWish::LevelList,
                  "legends, doubles and wishes of Hermes can't be raised and may have one level only");
    check.Require(!isHermes || wish.WishType != WishType::Main, wish, &GodWish::WishType,
                  "Hermes would take the place of a wish that can be raised");
    check.Require(wish.WishSlot != WishSlot::Befall || check.Table().GodEnergyByGodType.Find(wish.GodType) != nullptr,
                  wish, &GodWish::GodType, "GodEnergy has no row for this god's great skill");
    check.Require(wish.GodType != GodType::None, wish, &GodWish::GodType, "no god offers it");
    // The layer of any other wish isn't looked at, so it may hold any value.
    const bool hasLayer = wish.WishType == WishType::Minor && wish.WishSlot != WishSlot::Befall;
    check.Require(!hasLayer || wish.Layer == 1 || wish.Layer == 2, wish, &GodWish::Layer,
                  "minor wishes are drawn from layers 1 and 2 only");
}

// Every enumerator must occur among the wishes of the gods.
template <class E> void RequireAll(Checker& check, E GodWish::* column, std::string_view what) {
    // Walking the enum's description means that a new enumerator fails here until some god offers
    // a wish with it.
    for (const auto& [name, member] : Ashvane::Engine::EnumDescription<E>::Values) {
        const bool occurs = std::ranges::any_of(check.Table().GodWish, [&](const GodWish& wish) {
            return wish.Category == WishCategory::God && wish.*column == member;
        });
        // No single row is at fault when a value is absent, so the message names the table. None
        // is exempt by its name, which works for whichever enum E is.
        check.Require(occurs || name == "None", "GodWish",
                      fmt::format("no god offers a wish of the {} {}", what, name));
    }
}

void CheckNeeds(Checker& check, const GodWish& wish) {
    if (wish.PrepositionGroups.size() > wish.PrepositionCounts.size()) return;  // already reported
    // An exception thrown while the groups are read becomes a message on this wish, so the wishes
    // after it are still checked.
    try {
        for (const GodWish::PrepositionGroup& group : wish.GetPrepositionGroups()) {
            for (const int id : group.GodWishIDs()) {
                check.Require(check.Table().GodWishByID.Find(id) != nullptr, wish, &GodWish::PrepositionGroups,
                              fmt::format("there is no GodWish {}", id));
            }
            // A group of three ids may ask for one to three of them. Zero would ask for nothing,
            // and four could not be met.
            check.Require(group.RequireCount() > 0 && group.RequireCount() <= int(group.GodWishIDs().size()), wish,
                          &GodWish::PrepositionCounts, "asks for more wishes than the group names");
        }
    } catch (const std::exception& error) {
        check.Require(false, wish, &GodWish::PrepositionGroups, error.what());
    }
}

// The card shows the first variable of the quality. Percentages are cut off to whole numbers, not rounded.
void CheckCard(Checker& check, const GodWish& wish) {
    for (const auto text : {&GodWish::Name, &GodWish::Description, &GodWish::DisplayVariableName}) {
        check.Require(!(wish.*text).empty(), wish, text, "the text is missing");
    }
    check.Require(!wish.LevelList.empty(), wish, &GodWish::LevelList, "a wish needs a level");
    check.Require(!wish.QualityList.empty(), wish, &GodWish::QualityList, "a wish needs a quality");
    for (const int id : wish.QualityList) {
        const GodWishQuality* const quality = check.Table().GodWishQualityByID.Find(id);
        // An id without a row has nothing to compare, and the lines below dereference the pointer.
        if (quality == nullptr) continue;
        // The card takes the variable's name from the wish but its value from the quality, so both
        // must mean the same variable.
        check.Require(quality->VariableName0 == wish.VariableName0, *quality, &GodWishQuality::VariableName0,
                      fmt::format("the card of wish {} shows \"{}\"", wish.ID, wish.VariableName0));
        const float percent = quality->VariableValue0 * 100;
        // 0.125 gives 12.5, which is cut to 12 and fails. The tolerance forgives float noise just
        // above a whole number; a product just below one fails, because cutting it loses almost a
        // whole percent. Values shown as plain numbers are exempt.
        const bool isShown =
            std::abs(std::trunc(percent) - percent) < 0.0005f || wish.VarValueType == VariableValueType::Number;
        check.Require(isShown, *quality, &GodWishQuality::VariableValue0,
                      fmt::format("the card of wish {} shows {} % instead of {:g}", wish.ID, int(percent), percent));
    }
}

}  // namespace

void CheckWishes(Checker& check) {
    const Tables::Table& table = check.Table();
    RequireAll(check, &GodWish::WishType, "type");
    RequireAll(check, &GodWish::WishSlot, "slot");
    RequireAll(check, &GodWish::GodType, "god");
    for (const GodWish& wish : table.GodWish) {
        // Wishes without a slot and those in Befall push out no main wish, so they may have other
        // types.
        const bool replaces = wish.WishSlot != WishSlot::None && wish.WishSlot != WishSlot::Befall;
        check.Require(
            !replaces || wish.WishType == WishType::Main, wish, &GodWish::WishSlot,
            "it would take the place of the main wish: only main wishes have the slot of an attack or the dash");
        if (wish.Category == WishCategory::God) CheckOffer(check, wish);
        CheckNeeds(check, wish);
        CheckCard(check, wish);
    }
    // Goes through the enum instead of the Flagstone rows, since a god without a row could not be
    // noticed from the rows.
    for (const auto& [name, god] : Ashvane::Engine::EnumDescription<GodType>::Values) {
        check.Require(table.FlagstoneByGodType.Find(god) != nullptr || god == GodType::None, "Flagstone",
                      fmt::format("{} has none", name));
    }
    for (const IntensifyAlgorithm& row : table.IntensifyAlgorithm) {
        check.Require(row.IntensifyLevel == 1, row, &IntensifyAlgorithm::IntensifyLevel,
                      "the card of a raised wish is right for one level only");
    }
}
