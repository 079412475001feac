#pragma once

#include "combat/bullets/movements/BulletMovementHandler.h"

namespace Ashvane {

// The authored side: where a bullet goes.
class BulletMovement {
public:
    virtual ~BulletMovement() = default;
    virtual BulletMovementHandler& CreateHandler(Bullet& bullet) const = 0;  // pooled; the bullet releases it
};

}  // namespace Ashvane
