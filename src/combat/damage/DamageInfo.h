#pragma once

#include "combat/damage/HitTraits.h"
#include "combat/damage/IDamageCreator.h"
#include "engine/base/Maths.h"
#include "engine/base/Ref.h"

namespace Ashvane {

// A hit to apply. `DamageSystem::ApplyDamage` turns it into a `DamageResult`.
struct DamageInfo : HitTraits {
    Engine::Lease<IDamageCreator> DamageCreator;
    Ashvane::DamageMaterial DamageMaterial = Ashvane::DamageMaterial::None;
    float Damage = 0;
    bool IsCrit = false;
    Engine::Vector3 SourcePosition;
};

}  // namespace Ashvane
