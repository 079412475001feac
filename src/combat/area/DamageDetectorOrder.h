#pragma once

#include "abilities/IAbilityBehaviour.h"
#include "combat/damage/DamageEnumerations.h"
#include "combat/damage/IDamageMaker.h"
#include "data/rows/Enumerations.h"
#include "engine/base/Ref.h"
#include "engine/scene/Transform.h"
#include "variables/VariableContainer.h"

namespace Ashvane {

// Who strikes with an area hit, whom, and with what kind of damage: see `DamageInfo`.
struct DamageDetectorOrder {
    Engine::Lease<IAbilityBehaviour> Ability;
    Engine::Ref<IDamageMaker> DamageMaker;
    Ashvane::TargetFilter TargetFilter = Ashvane::TargetFilter::None;
    Ashvane::DamageMaterial DamageMaterial = Ashvane::DamageMaterial::None;
    Ashvane::DamageType DamageType = Ashvane::DamageType::None;
    Ashvane::DamageTag DamageTag = Ashvane::DamageTag::None;
    Tables::GodType GodType = Tables::GodType::None;
    float PowerToPlayer = 1;
    float RetreatSpeed = 0;
    bool RetreatAbsolute = false;
    Engine::Ref<Engine::Transform> Transform;  // the caster's: the shape moves and turns with it
    Engine::Lease<VariableContainer> Variables;
};

}  // namespace Ashvane
