#pragma once

#include <string>

#include "combat/damage/DamageInfo.h"
#include "combat/damage/IDamageMaker.h"
#include "combat/damage/IDamageTaker.h"
#include "engine/scene/Fwd.h"

namespace Ashvane {

// A hit as everybody hears of it. May be kept: who is gone, or has gone back to his pool, reads as none.
struct DamageResult {
    DamageResult() = default;
    DamageResult(IDamageMaker& maker, IDamageTaker& taker, const DamageInfo& info);

    // Where whoever stands there is thrown.
    Engine::Vector3 GetDamageDirection(const Engine::Transform& taker) const;
    std::string ToString() const;

    Engine::Lease<IDamageMaker> DamageMaker;
    Engine::Lease<IDamageTaker> DamageTaker;
    Engine::Lease<IDamageCreator> DamageCreator;
    Ashvane::DamageType DamageType = Ashvane::DamageType::None;
    Ashvane::DamageTag DamageTag = Ashvane::DamageTag::None;
    Tables::GodType GodType = Tables::GodType::None;
    bool IsCrit = false;
    Engine::Vector3 SourcePosition;
    float RetreatSpeed = 0;
    bool RetreatAbsolute = false;
    bool TriggerComboKill = false;
    float Damage = 0;  // for the hero with the request's factor; whoever takes it writes what it cost him
};

}  // namespace Ashvane
