#pragma once

#include "combat/damage/DamageEnumerations.h"
#include "combat/damage/IDamageCreator.h"
#include "data/rows/Enumerations.h"
#include "engine/base/Maths.h"
#include "engine/base/Ref.h"

namespace Ashvane {

// A hit as it is asked for. `DamageSystem::ApplyDamage` makes a `DamageResult` of it.
struct DamageInfo {
    Engine::Lease<IDamageCreator> DamageCreator;
    Ashvane::DamageMaterial DamageMaterial = Ashvane::DamageMaterial::None;
    Ashvane::DamageType DamageType = Ashvane::DamageType::None;
    Ashvane::DamageTag DamageTag = Ashvane::DamageTag::None;
    Tables::GodType GodType = Tables::GodType::None;  // whose power it is
    float PowerToPlayer = 1;                          // factor for the hero; at 0 it can't hurt him
    float Damage = 0;
    float RetreatSpeed = 0;        // of the knock-back
    bool RetreatAbsolute = false;  // knocks back where its creator faces, not away from `SourcePosition`
    bool TriggerComboKill = false;
    bool IsCrit = false;
    Engine::Vector3 SourcePosition;
};

}  // namespace Ashvane
