#pragma once

#include "combat/bullets/modes/BulletMode.h"
#include "variables/Variable.h"

namespace Ashvane {

// Hurts everybody on its way, once.
class BulletMode_ByTime : public BulletMode {
public:
    float Duration = 0;  // seconds
    Variable Damage = 0, DamagePower = 1;

    BulletModeHandler& CreateHandler(Bullet& bullet) const override;
};

}  // namespace Ashvane
