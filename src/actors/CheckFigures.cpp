#include "actors/CheckFigures.h"

#include <set>
#include <string>
#include <string_view>

#include <fmt/format.h>

#include "actors/MonsterActor.h"
#include "combat/damage/DamageTaker.h"
#include "core/helpers/LayerDefine.h"
#include "data/tables/TableFile.h"
#include "engine/animation/Animator.h"
#include "engine/assets/AssetStore.h"
#include "engine/assets/Held.h"
#include "engine/assets/Template.h"
#include "engine/behaviour/TreeOwner.h"
#include "engine/navigation/NavAgent.h"
#include "engine/physics/CharacterController.h"

namespace Ashvane {

namespace {

template <class Component>
void Require(const Engine::Held<Engine::Template>& figure, const char* component, Engine::Faults& faults) {
    if (figure->Original().Get<Component>() != nullptr) return;
    const std::string file = Engine::PerWorld<Engine::AssetStore>().FileOf(figure->Address);
    faults.AddAt(file, fmt::format("it lacks a component that fighters need: {}", component));
}

void CheckActor(const Engine::Held<Engine::Template>& figure, const char* layer, Engine::Faults& faults) {
    if (figure->Original().Layer != LayerDefine(layer).Index) {
        const std::string file = Engine::PerWorld<Engine::AssetStore>().FileOf(figure->Address);
        faults.AddAt(file, fmt::format("/layer: blows look for it on \"{}\"", layer));
    }
    Require<Engine::CharacterController>(figure, "CharacterController", faults);
    Require<Engine::Animator>(figure, "Animator", faults);
    Require<DamageTaker>(figure, "DamageTaker", faults);
}

}  // namespace

void CheckFigures(Engine::Faults& faults) {
    const Tables::TableFile tables;
    if (!tables.File) return;
    std::set<std::string_view> heroes, monsters;  // several rows may share one
    for (const Tables::Role& role : tables.Table.Role) heroes.insert(role.Res);
    for (const Tables::RoleResource& resource : tables.Table.RoleResource) monsters.insert(resource.Res);
    for (const std::string_view address : heroes) {
        if (const auto hero = Engine::Held<Engine::Template>::Now(address)) CheckActor(hero, "Player", faults);
    }
    for (const std::string_view address : monsters) {
        const auto monster = Engine::Held<Engine::Template>::Now(address);
        if (!monster) continue;
        CheckActor(monster, "Monster", faults);
        Require<MonsterActor>(monster, "MonsterActor", faults);
        Require<Engine::NavAgent>(monster, "NavAgent", faults);
        Require<Engine::TreeOwner>(monster, "TreeOwner", faults);
    }
}

}  // namespace Ashvane
