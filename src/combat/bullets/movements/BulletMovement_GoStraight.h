#pragma once

#include "combat/bullets/movements/BulletMovement.h"

namespace Ashvane {

// Flies ahead. A destination turns it, but it stays at its height.
class BulletMovement_GoStraight : public BulletMovement {
public:
    float Speed = 0;  // units a second

    BulletMovementHandler& CreateHandler(Bullet& bullet) const override;
};

}  // namespace Ashvane
