#pragma once

#include "combat/Fwd.h"

namespace Ashvane {

// An additional behaviour of bullets, authored with a bullet or attached by an ability. Enabled once for each bullet.
class BulletFeature {
public:
    virtual ~BulletFeature() = default;

    bool EnableAtCreate = false;  // false: enabled after the bullet's delay

    void OnBulletCreate(Bullet& bullet) const {
        if (EnableAtCreate) Enable(bullet);
    }
    void OnBulletActive(Bullet& bullet) const {
        if (!EnableAtCreate) Enable(bullet);
    }

protected:
    virtual void Enable(Bullet& bullet) const = 0;
};

}  // namespace Ashvane
