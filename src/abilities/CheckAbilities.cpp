/*
 * Compares the catalogue's abilities, the assets in the store and the table rows with each other
 * and adds a text to the faults for each mismatch. `Run` sets the order: the figures come first,
 * because the check of a skill's state needs them; then each listed ability is noted by its id,
 * which the later checks of rows and their variables look up. The checks also share notes of what
 * has been reported or is left to another check, so that one mistake doesn't turn up again and
 * again. Without the catalogue or the tables nothing is checked.
 */
#include "abilities/CheckAbilities.h"

#include <algorithm>
#include <map>
#include <set>

#include <fmt/format.h>

#include "abilities/AbilityCatalogue.h"
#include "abilities/GodWishAbility.h"
#include "abilities/RowVariables.h"
#include "abilities/kinds/Ability_InitiativeSkill.h"
#include "combat/bullets/BulletDescriptor.h"
#include "data/tables/RowID.h"
#include "data/tables/TableFile.h"
#include "engine/animation/Animator.h"
#include "engine/animation/StateMachine.h"
#include "engine/assets/AssetStore.h"
#include "engine/assets/Template.h"
#include "engine/data/Kinds.h"
#include "variables/NamedVariables.h"

namespace Ashvane {

namespace {

class AbilityCheck {
public:
    explicit AbilityCheck(Engine::Faults& faults) : m_Faults(faults) {}

    void Run() {
        const auto catalogue = Engine::Held<AbilityCatalogue>::Now(AbilityCatalogue::CatalogueAddress);
        if (!catalogue || !m_Tables.File) return;
        FindPerformers();
        for (const auto& ability : catalogue->Abilities) {
            if (ability) Check(*ability);
            // One unreadable entry turns this false for good. `CheckRows` then no longer reports
            // abilities as absent from the list, since the unreadable entry may be the very one it
            // misses.
            m_IsListRead = m_IsListRead && ability;
        }
        CheckParts();
        CheckVariables();
        CheckNames("buff", m_Tables.Table.BuffByID);
        CheckNames("skill", m_Tables.Table.SkillByID);
        CheckRows("buff", m_Tables.Table.Buff);
        CheckRows("skill", m_Tables.Table.Skill);
        CheckRows("wish", m_Tables.Table.GodWish);
        // Levels and qualities have rows with ids of their own, but they set variables of the
        // wish's ability. That is why the id of the wish is passed along with their rows.
        for (const Tables::GodWish& wish : m_Tables.Table.GodWish) {
            for (const int id : wish.LevelList)
                CheckVariables("level of wish", m_Tables.Table.GodWishLevelByID.Find(id), wish.ID);
            for (const int id : wish.QualityList)
                CheckVariables("quality of wish", m_Tables.Table.GodWishQualityByID.Find(id), wish.ID);
        }
    }

private:
    using Figure = Engine::Held<Engine::Template>;

    void Add(const std::string& place, const std::string& mistake) {
        m_Faults.Texts.push_back(fmt::format("{}: {}", place, mistake));
    }

    static std::string Place(const AbilityAsset& ability, const char* member) {
        return fmt::format("{}: /{}", Engine::PerWorld<Engine::AssetStore>().FileOf(ability.Address), member);
    }

    // A figure whose row names a skill.
    struct Performer {
        Figure Who;
        std::string Row;
    };

    // Notes for each skill id the figures that perform it, together with the row to blame if a
    // figure is wrong. Monsters without a resource row are left out.
    void FindPerformers() {
        const Tables::Table& table = m_Tables.Table;
        for (const Tables::Monster& monster : table.Monster) {
            const Tables::RoleResource* const resource = table.RoleResourceByID.Find(monster.Res);
            if (resource == nullptr) continue;
            const Performer performer{Figure::Now(resource->Res),
                                      fmt::format("tables/Monster.csv: monster {}", monster.ID)};
            for (const int skill : monster.Skills) m_Performers[skill].push_back(performer);
        }
        for (const Tables::Role& role : table.Role) {
            const Performer hero{Figure::Now(role.Res), fmt::format("tables/Role.csv: role {}", role.ID)};
            // Heroes are also kept apart from their skills: a skill that no row gives to a figure
            // is looked for in all of them.
            m_Heroes.push_back(hero.Who);
            for (const int skill : role.NormalAttackAbility) m_Performers[skill].push_back(hero);
            for (const int skill : {role.SpecialAttackAbility, role.DashNormalAttackAbility,
                                    role.DashSpeciallAttackAbility, role.DashAbilityID}) {
                m_Performers[skill].push_back(hero);
            }
        }
    }

    void Check(const AbilityAsset& ability) {
        if (const std::string list = ability.FindEmptyList(); !list.empty()) {
            Add(Place(ability, list.c_str()), "it is empty, so nothing ever fits");
        }
        // The first ability with an id keeps it, and later ones are reported and become twins.
        // Example: the files "7" and "8" both have the ID 7. The second is reported here, and
        // `CheckRows` doesn't complain again that row 8 needs another ID.
        const auto [present, isNew] = m_Known.try_emplace(ability.ID, &ability);
        if (!isNew) {
            Add(Place(ability, "ID"), fmt::format("\"{}\" has it already", present->second->Address));
            m_Twins.insert(&ability);
        }
        const auto* const skill = dynamic_cast<const Ability_InitiativeSkill*>(&ability);
        if (skill == nullptr || skill->State.Name().empty()) return;
        CheckState(*skill);
    }

    // When only some of the performers lack the skill's state, their rows are wrong, not the skill.
    void CheckState(const Ability_InitiativeSkill& skill) {
        const auto has = [&](const Figure& figure) { return figure && Has(figure, skill.State); };
        // A figure that can't be loaded neither has nor lacks the state. A performer with such a
        // figure therefore gets no fault of its own and also keeps the blame off the skill.
        const auto lacks = [&](const Performer& performer) { return performer.Who && !has(performer.Who); };
        const std::vector<Performer>& performers = m_Performers[skill.ID];
        const std::string mistake = fmt::format("has no state \"{}\"", skill.State.Name());
        // Example: two monsters perform the skill. If one lacks the state, the skill counts as
        // right and only that monster's row is reported; if both lack it, the skill's own State is
        // reported, once, and the rows are not. Without performers, one hero with the state is
        // enough.
        const bool isKnown =
            performers.empty() ? std::ranges::any_of(m_Heroes, has) : !std::ranges::all_of(performers, lacks);
        if (!isKnown) return Add(Place(skill, "State"), "the figure that performs it " + mistake);
        for (const Performer& performer : performers) {
            if (lacks(performer)) Add(performer.Row, fmt::format("its figure {} for the skill {}", mistake, skill.ID));
        }
    }

    static bool Has(const Figure& figure, int state) {
        const auto* const animator = figure->Original().Get<Engine::Animator>();
        // Another check reports figures without an animator.
        const bool isThere = animator != nullptr && animator->Machine;
        // An empty name means that the machine doesn't know the state.
        return !isThere || !animator->Machine->StateName(state).empty();
    }

    // Abilities and bullets run without parts that their files leave out, but do nothing.
    void CheckParts() {
        Engine::AssetStore& store = Engine::PerWorld<Engine::AssetStore>();
        // Goes through the whole store instead of the catalogue, so abilities that the catalogue
        // doesn't list are checked as well.
        for (const std::string& address : store.Addresses()) {
            const auto asset = Engine::Held<Engine::Asset>::Now(address);
            const auto* const ability = dynamic_cast<const AbilityAsset*>(asset.Get());
            if (ability != nullptr && !HasRow(ability->ID)) {
                Add(Place(*ability, "ID"), "no wish, buff, skill or dash has this number");
            }
            const bool isRule = ability != nullptr || dynamic_cast<const BulletDescriptor*>(asset.Get()) != nullptr;
            // The asset is written out as JSON, in which a part left out shows up as null. This
            // way the search needs no knowledge of the classes that make up an ability or bullet.
            if (isRule) CheckParts(Engine::Kinds<Engine::Asset>::Write(*asset.Get()), store.FileOf(address) + ": ");
        }
    }

    // Dashes are looked up in the roles that name them, besides the ids of wishes, buffs and
    // skills.
    bool HasRow(int id) const {
        const Tables::Table& table = m_Tables.Table;
        return table.GodWishByID.Find(id) != nullptr || table.BuffByID.Find(id) != nullptr ||
               table.SkillByID.Find(id) != nullptr ||
               std::ranges::count(table.Role, id, &Tables::Role::DashAbilityID) > 0;
    }

    // Goes down through members and list items at any depth and extends the place on the way, so
    // that a fault reads like "file: /MomentActions/2/VFX".
    void CheckParts(const Engine::Json& written, const std::string& place) {
        for (const auto& [name, value] : written.Members()) {
            const std::string part = fmt::format("{}/{}", place, name);
            if (value.IsNull()) Add(part, "it is missing");
            CheckParts(value, part);
        }
        for (std::size_t i = 0; i < written.Items().size(); i++) {
            CheckParts(written.At(i), fmt::format("{}/{}", place, i));
        }
    }

    template <auto ID, class Row = typename Tables::RowMap<ID>::Row>
    void CheckNames(const char* kind, const Tables::RowMap<ID>& rows) {
        std::set<int> missing;  // each id is reported once
        for (const auto& [id, place] : Engine::PerWorld<Tables::NamedRows<Row>>().Names) {
            // The id goes into the set only when no row has it. If ten places name the same
            // missing buff, the first of them is reported.
            if (rows.Find(id) != nullptr || !missing.insert(id).second) continue;
            Add(place, fmt::format("there is no {} {}", kind, id));
        }
    }

    // Numbers in an ability's file may name this ability's variables. Numbers in other files, such as those of bullets,
    // may name any ability's.
    void CheckVariables() {
        // Works in two passes, because a name can be judged only when the variables of all
        // abilities are known: the first pass collects them by file, the second compares the
        // recorded names with them.
        std::set<std::string> all;
        std::set<std::string, std::less<>> unread;  // files that can't be read, which another check reports
        // The comparison with `std::less<>` lets the second pass search with a `string_view`,
        // without making a string for each name.
        std::map<std::string, const AbilityAsset*, std::less<>> files;
        Engine::AssetStore& store = Engine::PerWorld<Engine::AssetStore>();
        for (const std::string& address : store.Addresses()) {
            // Loaded already: a check of the content holds all assets.
            Engine::Asset* const asset = store.Hold(address);
            if (const auto* const ability = dynamic_cast<const AbilityAsset*>(asset)) {
                files[store.FileOf(address)] = ability;
                for (const VariableDefine& variable : ability->Variables) all.insert(variable.GUID);
            }
            if (asset == nullptr) unread.insert(store.FileOf(address));
            // Gives back the hold taken above. The pointers in `files` are used after this, which
            // works only because the assets are held elsewhere too.
            if (asset != nullptr) store.Release(*asset);
        }
        for (const auto& [guid, place] : Engine::PerWorld<NamedVariables>().Names) {
            // A place starts with its file, and the rest follows after a colon and a space:
            // "a.json: /Variables/0" gives "a.json". A place without that separator is taken as a
            // whole.
            const std::string_view name = std::string_view(place).substr(0, place.find(": "));
            const auto file = files.find(name);
            const bool isOfAbility = file != files.end();
            const bool isKnown = isOfAbility
                                     ? std::ranges::count(file->second->Variables, guid, &VariableDefine::GUID) > 0
                                     : all.contains(guid);
            // An empty address stands for a name outside of ability files, which `Miss` words as a
            // variable that no ability has. Names in unreadable files are passed over, as their
            // ability's variables are unknown.
            if (!isKnown && !unread.contains(name)) Miss(isOfAbility ? file->second->Address : "", guid, place);
        }
    }

    // The ability with this id declares all variables that the row sets.
    template <class Row> void CheckVariables(const char* kind, const Row* row, int id) {
        const auto ability = m_Known.find(id);
        // An id that no listed ability has is passed over here; `CheckRows` deals with it. The row
        // may be null, since wishes can name levels and qualities that don't exist.
        if (ability == m_Known.end() || row == nullptr) return;
        ForEachVariable(*row, [&](std::string_view name, auto) {
            // An empty name or the one marked as invalid names no variable, so it counts as known.
            const bool isKnown = name.empty() || name == Gameplay::GodWishAbility::InvalidVariableName ||
                                 std::ranges::any_of(ability->second->Variables, [&](const VariableDefine& variable) {
                                     return VariableDefine::IsSameVariable(variable.Name, name);
                                 });
            if (!isKnown) Miss(ability->second->Address, name, fmt::format("tables: {} {}", kind, id));
        });
    }

    // Reports each variable that an ability lacks once, for the first place that names it.
    void Miss(std::string_view ability, std::string_view variable, const std::string& place) {
        // The ability is part of the key: a variable that two abilities lack gives two faults, one
        // that a single ability lacks in five places gives one.
        if (!m_Missed.emplace(ability, variable).second) return;
        Add(place, ability.empty() ? fmt::format("no ability has a variable \"{}\"", variable)
                                   : fmt::format("the ability {} has no variable \"{}\"", ability, variable));
    }

    // The check of the tables reports rows without an ability file.
    template <class Row> void CheckRows(const char* kind, const std::vector<Row>& rows) {
        for (const Row& row : rows) {
            CheckVariables(kind, &row, row.ID);
            // The address of an ability is the id of its row as text. Row 12 loads "12"; if that
            // file's ID is 21, the ID is reported. If it is 12 and still not among the known ones,
            // the catalogue doesn't list the file, and the list is reported instead.
            const auto ability = Engine::Held<AbilityAsset>::Now(std::to_string(row.ID));
            if (!ability || !m_IsListRead || m_Known.contains(row.ID) || m_Twins.contains(ability.Get())) continue;
            if (ability->ID != row.ID) {
                Add(Place(*ability.Get(), "ID"), fmt::format("the {} {} needs it to be {}", kind, row.ID, row.ID));
            } else {
                const std::string list =
                    Engine::PerWorld<Engine::AssetStore>().FileOf(AbilityCatalogue::CatalogueAddress);
                Add(list + ": /Abilities", fmt::format("it lacks \"{}\", the ability of a {}", row.ID, kind));
            }
        }
    }

    Engine::Faults& m_Faults;
    Tables::TableFile m_Tables;
    std::map<int, std::vector<Performer>> m_Performers;  // by the id of the skill
    std::vector<Figure> m_Heroes;                        // one of them must have the states of skills that wishes grant
    // The first listed ability with each id. The pointers rely on `Run` holding the catalogue
    // while they are in use.
    std::map<int, const AbilityAsset*> m_Known;
    std::set<const AbilityAsset*> m_Twins;  // abilities whose id is taken by one of `m_Known`
    // Pairs of an ability's address and a variable; the address is empty when any ability could
    // have had the variable.
    std::set<std::pair<std::string, std::string>> m_Missed;
    bool m_IsListRead = true;  // false: the catalogue has entries that can't be read, which another check reports
};

}  // namespace

// A new object for each call, so nothing noted in an earlier run hides a fault in this one.
void CheckAbilities(Engine::Faults& faults) { AbilityCheck(faults).Run(); }

}  // namespace Ashvane
