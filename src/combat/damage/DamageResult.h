#pragma once

#include <string>

#include "combat/damage/DamageInfo.h"
#include "combat/damage/IDamageMaker.h"
#include "combat/damage/IDamageTaker.h"
#include "engine/scene/Fwd.h"

namespace Ashvane {

// A hit as its listeners get it. They may keep it: actors and creators that were destroyed or returned to their pool
// read as nullptr.
struct DamageResult : HitTraits {
    DamageResult() = default;
    DamageResult(IDamageMaker& maker, IDamageTaker& taker, const DamageInfo& info);

    // Direction of the knock-back.
    Engine::Vector3 GetDamageDirection(const Engine::Transform& taker) const;
    std::string ToString() const;

    Engine::Lease<IDamageMaker> DamageMaker;
    Engine::Lease<IDamageTaker> DamageTaker;
    Engine::Lease<IDamageCreator> DamageCreator;
    bool IsCrit = false;
    Engine::Vector3 SourcePosition;
    float Damage = 0;  // includes `PowerToPlayer`; the taker replaces it with the health that it lost
};

}  // namespace Ashvane
