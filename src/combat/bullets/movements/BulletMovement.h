#pragma once

#include "combat/bullets/movements/BulletMovementHandler.h"

namespace Ashvane {

// The authored movement of a bullet.
class BulletMovement {
public:
    virtual ~BulletMovement() = default;
    virtual BulletMovementHandler& CreateHandler(Bullet& bullet) const = 0;  // pooled; the bullet releases the handler
};

}  // namespace Ashvane
