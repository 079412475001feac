#pragma once

#include <string>

#include "combat/damage/DamageInfo.h"
#include "combat/damage/IDamageMaker.h"
#include "combat/damage/IDamageTaker.h"
#include "engine/scene/Fwd.h"

namespace Ashvane {

// A hit as everybody hears of it. May be kept: who is gone, or has gone back to his pool, reads as none.
struct DamageResult : HitTraits {
    DamageResult() = default;
    DamageResult(IDamageMaker& maker, IDamageTaker& taker, const DamageInfo& info);

    // Where whoever stands there is thrown.
    Engine::Vector3 GetDamageDirection(const Engine::Transform& taker) const;
    std::string ToString() const;

    Engine::Lease<IDamageMaker> DamageMaker;
    Engine::Lease<IDamageTaker> DamageTaker;
    Engine::Lease<IDamageCreator> DamageCreator;
    bool IsCrit = false;
    Engine::Vector3 SourcePosition;
    float Damage = 0;  // `PowerToPlayer` is in it; whoever takes it writes what it cost him
};

}  // namespace Ashvane
