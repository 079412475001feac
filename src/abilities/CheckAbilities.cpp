#include "abilities/CheckAbilities.h"

#include <algorithm>
#include <map>

#include <fmt/format.h>

#include "abilities/AbilityCatalogue.h"
#include "abilities/kinds/Ability_InitiativeSkill.h"
#include "data/tables/RowID.h"
#include "data/tables/TableFile.h"
#include "engine/animation/Animator.h"
#include "engine/animation/StateMachine.h"
#include "engine/assets/Template.h"

namespace Ashvane {

namespace {

class AbilityCheck {
public:
    explicit AbilityCheck(Engine::Faults& faults) : m_Faults(faults) {}

    void Run() {
        const auto catalogue = Engine::Held<AbilityCatalogue>::Now(AbilityCatalogue::CatalogueAddress);
        if (!catalogue) return;
        FindPerformers();
        for (const auto& ability : catalogue->Abilities) {
            if (ability) Check(*ability);
        }
        CheckNames("buff", m_Tables.Table.BuffByID);
        CheckNames("skill", m_Tables.Table.SkillByID);
        CheckRows("buff", m_Tables.Table.Buff);
        CheckRows("skill", m_Tables.Table.Skill);
        CheckRows("wish", m_Tables.Table.GodWish);
    }

private:
    using Figure = Engine::Held<Engine::Template>;

    void Add(const std::string& place, const std::string& mistake) {
        m_Faults.Texts.push_back(fmt::format("{}: {}", place, mistake));
    }

    void FindPerformers() {
        const Tables::Table& table = m_Tables.Table;
        for (const Tables::Monster& monster : table.Monster) {
            const Tables::RoleResource* const resource = table.RoleResourceByID.Find(monster.Res);
            if (resource == nullptr) continue;
            for (const int skill : monster.Skills) m_Performers[skill].push_back(Figure::Now(resource->Res));
        }
        for (const Tables::Role& role : table.Role) {
            const Figure hero = Figure::Now(role.Res);
            m_Heroes.push_back(hero);
            for (const int skill : role.NormalAttackAbility) m_Performers[skill].push_back(hero);
            for (const int skill : {role.SpecialAttackAbility, role.DashNormalAttackAbility,
                                    role.DashSpeciallAttackAbility, role.DashAbilityID}) {
                m_Performers[skill].push_back(hero);
            }
        }
    }

    void Check(const AbilityAsset& ability) {
        const auto [present, isNew] = m_Known.try_emplace(ability.ID, &ability);
        if (!isNew) Add(ability.Address + ", ID", fmt::format("\"{}\" has it already", present->second->Address));
        const auto* const skill = dynamic_cast<const Ability_InitiativeSkill*>(&ability);
        if (skill == nullptr || skill->State.Name().empty()) return;
        const auto performers = m_Performers.find(ability.ID);
        const bool isKnown =
            performers != m_Performers.end()
                ? std::ranges::all_of(performers->second, [&](const Figure& who) { return Has(who, skill->State); })
                : std::ranges::any_of(m_Heroes, [&](const Figure& who) { return Has(who, skill->State); });
        if (!isKnown) {
            Add(ability.Address + ", State",
                fmt::format("whoever performs it has no state \"{}\"", skill->State.Name()));
        }
    }

    static bool Has(const Figure& figure, int state) {
        const auto* const animator = figure ? figure->Original().Get<Engine::Animator>() : nullptr;
        return animator != nullptr && animator->Machine && !animator->Machine->StateName(state).empty();
    }

    template <auto ID, class Row = typename Tables::RowMap<ID>::Row>
    void CheckNames(const char* kind, const Tables::RowMap<ID>& rows) {
        for (const auto& [id, place] : Engine::PerWorld<Tables::NamedRows<Row>>().Names) {
            if (rows.Find(id) == nullptr) Add(place, fmt::format("there is no {} {}", kind, id));
        }
    }

    template <class Row> void CheckRows(const char* kind, const std::vector<Row>& rows) {
        for (const Row& row : rows) {
            if (!m_Known.contains(row.ID)) Add(fmt::format("{} {}", kind, row.ID), "there is no ability of this id");
        }
    }

    Engine::Faults& m_Faults;
    Tables::TableFile m_Tables;
    std::map<int, std::vector<Figure>> m_Performers;  // by skill: whose rows name it
    std::vector<Figure> m_Heroes;                     // one of whom has the skills that wishes bring
    std::map<int, const AbilityAsset*> m_Known;
};

}  // namespace

void CheckAbilities(Engine::Faults& faults) { AbilityCheck(faults).Run(); }

}  // namespace Ashvane
