#pragma once

#include "combat/bullets/modes/BulletModeHandler.h"

namespace Ashvane {

// The authored rules of a bullet: what it hurts, how often, and when it ends.
class BulletMode {
public:
    virtual ~BulletMode() = default;
    virtual BulletModeHandler& CreateHandler(Bullet& bullet) const = 0;  // pooled; the bullet releases the handler
};

}  // namespace Ashvane
