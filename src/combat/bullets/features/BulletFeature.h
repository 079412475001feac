#pragma once

#include "combat/Fwd.h"

namespace Ashvane {

// An add-on, authored with a bullet or attached to it by an ability. It is enabled once for each bullet.
class BulletFeature {
public:
    virtual ~BulletFeature() = default;

    bool EnableAtCreate = false;  // else after the bullet's delay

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
