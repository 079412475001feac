#pragma once

#include "combat/Fwd.h"
#include "data/rows/Enumerations.h"
#include "engine/base/Maths.h"

namespace Ashvane {

// Who can be hit: a component beside a `DamageTaker`.
class IDamageTaker {
public:
    virtual ~IDamageTaker() = default;

    virtual bool IsPlayer() const { return false; }  // the hero
    virtual int Layer() const = 0;
    virtual Engine::Vector3 Position() const = 0;
    virtual float Radius() const = 0;                   // on the ground
    virtual Tables::BodyMaterial Material() const = 0;  // chooses sound and effect of the impact
    virtual Tables::BodyType BodyType() const { return Tables::BodyType::Thin; }  // and the effect's size
    virtual Engine::Vector3 HitPosition() const = 0;                              // where that effect appears
    virtual bool CanTakeDamage(DamageResult& result) = 0;                         // false: nobody hears of the hit
    virtual void TakeDamage(DamageResult& result) = 0;                            // may write the final damage into it
    virtual void TranslatePosition(Engine::Vector3 delta) {}  // pulls him along, as far as he can go
};

}  // namespace Ashvane
