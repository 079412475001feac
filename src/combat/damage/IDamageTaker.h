#pragma once

#include "combat/Fwd.h"
#include "data/rows/Enumerations.h"
#include "engine/base/Maths.h"

namespace Ashvane {

// A target of hits. Its object also needs a `DamageTaker`.
class IDamageTaker {
public:
    virtual ~IDamageTaker() = default;

    virtual bool IsPlayer() const { return false; }  // true for the hero
    virtual int Layer() const = 0;
    virtual Engine::Vector3 Position() const = 0;
    virtual float Radius() const = 0;                   // on the ground
    virtual Tables::BodyMaterial Material() const = 0;  // chooses sound and effect of the impact
    virtual Tables::BodyType BodyType() const { return Tables::BodyType::Thin; }  // sets the size of that effect
    virtual Engine::Vector3 HitPosition() const = 0;                              // position of the impact's effect
    virtual bool CanTakeDamage(DamageResult& result) = 0;     // false: the hit has no effect, and no listener is called
    virtual void TakeDamage(DamageResult& result) = 0;        // may write the final damage into `result`
    virtual void TranslatePosition(Engine::Vector3 delta) {}  // moves the target as far as it can go
};

}  // namespace Ashvane
