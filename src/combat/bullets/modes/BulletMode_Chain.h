#pragma once

#include "combat/bullets/modes/BulletMode.h"
#include "variables/Variable.h"

namespace Ashvane {

// Jumps on from everybody it has hurt to somebody else nearby.
class BulletMode_Chain : public BulletMode {
public:
    float LifeTime = 1;  // seconds from one jump to the next; not above 0: without end
    Variable JumpCount = 1, JumpRadius = 1, Damage = 0, DamagePower = 1;

    BulletModeHandler& CreateHandler(Bullet& bullet) const override;
};

}  // namespace Ashvane
