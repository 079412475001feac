/*
 * Checks the figures that the tables name against what the actor code relies on, and adds a fault
 * for each gap. Heroes come from the roles and monsters from the role resources. Both pass through
 * `CheckActor` for the layer, the common components and the state machine, and then through the
 * requirements of their own kind. Nothing is changed or repaired.
 */
#include "actors/CheckFigures.h"

#include <algorithm>
#include <set>
#include <string>
#include <string_view>

#include <fmt/format.h>

#include "actors/MonsterActor.h"
#include "actors/PlayerActor.h"
#include "actors/StateCallback.h"
#include "combat/damage/DamageTaker.h"
#include "core/helpers/LayerDefine.h"
#include "data/tables/TableFile.h"
#include "engine/animation/Animator.h"
#include "engine/animation/StateMachine.h"
#include "engine/assets/AssetStore.h"
#include "engine/assets/Held.h"
#include "engine/assets/Template.h"
#include "engine/base/Text.h"
#include "engine/behaviour/TreeOwner.h"
#include "engine/navigation/NavAgent.h"
#include "engine/physics/CharacterController.h"

namespace Ashvane {

namespace {

// Looks at the template's original, so no instance has to be made. The fault is filed under the
// template's own file.
template <class Component>
void Require(const Engine::Held<Engine::Template>& figure, const char* component, Engine::Faults& faults) {
    if (figure->Original().Get<Component>() != nullptr) return;
    const std::string file = Engine::PerWorld<Engine::AssetStore>().FileOf(figure->Address);
    faults.AddAt(file, fmt::format("it lacks a component that fighters need: {}", component));
}

// Actors wait for the end of these states. In an endless one, an actor would never get up, or never finish dying.
void CheckMachine(const Engine::StateMachine& machine, Engine::Faults& faults) {
    const std::string file = Engine::PerWorld<Engine::AssetStore>().FileOf(machine.Address);
    // These are the names behind the hashes in `AnimationDefinition::State`, where `Born` stands
    // for "Birth". A name that changes there has to change here, too.
    for (const char* const name : {"Birth", "Hurt", "Death", "Relive"}) {
        const auto ends = [id = Engine::NameHash(name)](const Engine::MachineLayer& layer) {
            // `Find` gives an index, negative if the layer lacks the state. A state that loops
            // doesn't count, even if it has a next one.
            const int state = layer.Find(id);
            return state >= 0 && !layer.States[std::size_t(state)].Loops && layer.States[std::size_t(state)].Next >= 0;
        };
        // One layer with a fitting state is enough, and each name may be found on a different
        // layer.
        if (std::ranges::any_of(machine.Layers, ends)) continue;
        faults.AddAt(file, fmt::format("/layers: fighters need a state \"{}\" that ends and has a \"next\"", name));
    }
    const auto tells = [](const auto& behaviour) {
        return dynamic_cast<const StateCallback*>(behaviour.get()) != nullptr;
    };
    // Without this behaviour, `AnimatorDirector` wouldn't hear of changes that the state machine
    // makes itself.
    if (std::ranges::none_of(machine.Behaviours, tells)) {
        faults.AddAt(file, "/behaviours: fighters need \"StateCallback\"");
    }
}

void CheckActor(const Engine::Held<Engine::Template>& figure, const char* layer, std::set<std::string>& machines,
                Engine::Faults& faults) {
    if (figure->Original().Layer != LayerDefine(layer).Index) {
        const std::string file = Engine::PerWorld<Engine::AssetStore>().FileOf(figure->Address);
        faults.AddAt(file, fmt::format("/layer: blows look for it on \"{}\"", layer));
    }
    Require<Engine::CharacterController>(figure, "CharacterController", faults);
    Require<Engine::Animator>(figure, "Animator", faults);
    Require<DamageTaker>(figure, "DamageTaker", faults);
    const auto* const animator = figure->Original().Get<Engine::Animator>();
    const Engine::StateMachine* const machine = animator != nullptr ? animator->Machine.Get() : nullptr;
    // `insert` tells whether the address is new, so a shared machine is checked once and its
    // faults aren't repeated for each figure. A missing animator has been reported above.
    if (machine != nullptr && machines.insert(machine->Address).second) CheckMachine(*machine, faults);
}

}  // namespace

void CheckFigures(Engine::Faults& faults) {
    const Tables::TableFile tables;
    // Without a table file there are no figures to look up.
    if (!tables.File) return;
    // The views point into `tables`, which has to outlive both sets.
    std::set<std::string_view> heroes, monsters;  // sets, because several rows may share a figure
    for (const Tables::Role& role : tables.Table.Role) heroes.insert(role.Res);
    for (const Tables::RoleResource& resource : tables.Table.RoleResource) monsters.insert(resource.Res);
    std::set<std::string> machines;  // checked machines: several figures may share one
    for (const std::string_view address : heroes) {
        const auto hero = Engine::Held<Engine::Template>::Now(address);
        // An address that yields no template is passed over without a fault from this check.
        if (!hero) continue;
        CheckActor(hero, "Player", machines, faults);
        Require<PlayerActor>(hero, "PlayerActor", faults);
    }
    for (const std::string_view address : monsters) {
        const auto monster = Engine::Held<Engine::Template>::Now(address);
        if (!monster) continue;
        CheckActor(monster, "Monster", machines, faults);
        Require<MonsterActor>(monster, "MonsterActor", faults);
        Require<Engine::NavAgent>(monster, "NavAgent", faults);
        Require<Engine::TreeOwner>(monster, "TreeOwner", faults);
    }
}

}  // namespace Ashvane
