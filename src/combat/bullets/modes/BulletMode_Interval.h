#pragma once

#include "combat/bullets/modes/BulletMode.h"
#include "variables/Variable.h"

namespace Ashvane {

// Hurts everybody inside again and again, each time more.
class BulletMode_Interval : public BulletMode {
public:
    Variable Duration = 1;      // seconds; a negative one never ends
    float TriggerInterval = 0;  // seconds; the first time is at once, at most 1/60 is only that
    Variable Damage = 0, DamagePower = 1, DamageAdditionToSameTarget = 0;

    BulletModeHandler& CreateHandler(Bullet& bullet) const override;
};

}  // namespace Ashvane
