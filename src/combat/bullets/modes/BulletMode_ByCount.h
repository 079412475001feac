#pragma once

#include "combat/bullets/modes/BulletMode.h"
#include "variables/Variable.h"

namespace Ashvane {

// Ends after so many hits, each on somebody else.
class BulletMode_ByCount : public BulletMode {
public:
    float LifeTime = 1;  // seconds; not above 0: without end
    Variable HitCount = 1, Damage = 0, DamagePower = 1;

    BulletModeHandler& CreateHandler(Bullet& bullet) const override;
};

}  // namespace Ashvane
