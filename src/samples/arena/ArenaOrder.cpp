#include "samples/arena/ArenaOrder.h"

#include <algorithm>

#include <fmt/format.h>

#include "abilities/BuffDirector.h"
#include "abilities/DashDirector.h"
#include "abilities/GodWishDirector.h"
#include "actors/PlayerActor.h"
#include "data/DataTableSystem.h"
#include "data/tables/TableFile.h"
#include "engine/base/Log.h"
#include "engine/data/Json.h"

namespace Ashvane {

namespace {

// Adds a fault, with the existing ids, when there is no row with this id.
template <class Row> void Check(int id, const char* kind, const std::vector<Row>& rows, Engine::Faults& faults) {
    std::vector<std::string> ids;
    for (const Row& row : rows) {
        if (row.ID == id) return;
        ids.push_back(fmt::to_string(row.ID));
    }
    faults.AddUnknown({}, fmt::format("There is no {} {}", kind, id), fmt::to_string(id),
                      std::vector<std::string_view>(ids.begin(), ids.end()));
}

Tables::WishSlot SlotOf(int wish) { return Table().GodWishByID.At(wish).WishSlot; }

// Grants a wish after those that it requires. Required wishes whose slot is taken are tried last, since they would
// replace the wish in it.
void Grant(GodWishDirector& wishes, int id) {
    const Tables::GodWish& row = Table().GodWishByID.At(id);
    for (const auto& group : row.GetPrepositionGroups()) {
        std::vector<int> needed(group.GodWishIDs().begin(), group.GodWishIDs().end());
        std::ranges::stable_partition(needed, [&](int wish) { return !wishes.AlreadyOwnedAtSlot(SlotOf(wish)); });
        for (const int wish : needed) {
            if (!wishes.EnsurePrepositionGroup(group)) Grant(wishes, wish);
        }
    }
    wishes.Acquire(row, 1, 1);
}

}  // namespace

bool ArenaOrder::Take() const {
    ArenaOrder& taken = Engine::PerWorld<ArenaOrder>() = *this;
    if (IsEmpty()) return true;
    const Tables::TableFile tables;
    const Tables::Table& table = tables.Table;
    Engine::Faults faults;
    if (Hero != 0) Check(Hero, "hero", table.Role, faults);
    for (const int id : Wishes) Check(id, "wish", table.GodWish, faults);
    for (const int id : Buffs) Check(id, "buff", table.Buff, faults);
    for (const int id : Monsters) Check(id, "monster", table.Monster, faults);
    for (const std::string& text : faults.Texts) Engine::Log::Write(Engine::LogLevel::Error, text);
    if (faults) return false;
    for (const int id : Wishes) {
        const int owner = table.GodWishByID.At(id).BelongRole;  // 0 for gods' wishes, which every hero can have
        if (taken.Hero == 0) taken.Hero = owner;
        if (owner == 0 || owner == taken.Hero) continue;
        Engine::Log::Write(Engine::LogLevel::Error, fmt::format("Only hero {} can have the wish {}", owner, id));
        return false;
    }
    return true;
}

const ArenaOrder& ArenaOrder::Taken() { return Engine::PerWorld<ArenaOrder>(); }

void ArenaOrder::GrantWishes(PlayerActor& hero) const {
    // Wishes with a slot first, so that the requirements of the others can choose free slots.
    std::vector<int> wishes = Wishes;
    std::ranges::stable_partition(wishes, [](int wish) { return SlotOf(wish) != Tables::WishSlot::None; });
    for (const int wish : wishes) Grant(hero.GodWish(), wish);
}

void ArenaOrder::RenewBuffs(PlayerActor& hero) const {
    IAbilityBehaviour* const giver = hero.Dash().Ability().Ability();
    for (const int id : Buffs) {
        const auto& present = hero.BuffDirector().Buffs();
        if (giver != nullptr && std::ranges::find(present, id, &BuffAbility::ID) == present.end()) {
            hero.BuffDirector().Acquire(id, *giver);
        }
    }
}

}  // namespace Ashvane
