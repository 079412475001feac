#pragma once

#include "combat/Fwd.h"

namespace Ashvane {

// Who deals damage. Kept as `Ref<IDamageMaker>`, which reads none once it is destroyed.
class IDamageMaker {
public:
    virtual ~IDamageMaker() = default;

    virtual int Layer() const = 0;
    virtual bool CanMakeDamage() const = 0;
    // The other one has accepted the hit and will now suffer it: what his own armour takes off isn't in it yet.
    virtual void MadeDamage(const DamageResult& result) = 0;
    virtual float ParryBullet() { return 1; }  // he strikes a bullet back: the factor of its damage from now on
};

}  // namespace Ashvane
