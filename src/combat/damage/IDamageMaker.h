#pragma once

#include "combat/Fwd.h"

namespace Ashvane {

// An actor or object that deals damage. Keep it as `Ref<IDamageMaker>`, which reads as nullptr once it is destroyed.
class IDamageMaker {
public:
    virtual ~IDamageMaker() = default;

    virtual int Layer() const = 0;
    virtual bool CanMakeDamage() const = 0;
    // Called when the taker has accepted the hit, but before the taker's armour reduces the damage.
    virtual void MadeDamage(const DamageResult& result) = 0;
    // Called when this maker reflects a bullet; returns the factor on its damage.
    virtual float ParryBullet() { return 1; }
};

}  // namespace Ashvane
