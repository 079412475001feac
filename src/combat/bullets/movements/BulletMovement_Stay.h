/*
 * Declares the movement, without settings, of a bullet that keeps its place.
 */
#pragma once

#include "combat/bullets/movements/BulletMovement.h"

namespace Ashvane {

class BulletMovement_Stay : public BulletMovement {
public:
    BulletMovementHandler& CreateHandler(Bullet& bullet) const override;
};

}  // namespace Ashvane
