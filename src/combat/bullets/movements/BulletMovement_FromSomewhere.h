#pragma once

#include "combat/bullets/movements/BulletMovement.h"
#include "engine/base/Maths.h"

namespace Ashvane {

// Comes from elsewhere and flies through the place where it was emitted, such as out of the sky. It never turns.
class BulletMovement_FromSomewhere : public BulletMovement {
public:
    Engine::Vector3 PositionOffset;  // where it comes from, in the world's axes
    float Speed = 0;                 // units a second

    BulletMovementHandler& CreateHandler(Bullet& bullet) const override;
};

}  // namespace Ashvane
