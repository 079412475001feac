#pragma once

#include "combat/bullets/features/BulletFeature.h"
#include "engine/base/Curve.h"

namespace Ashvane {

// Pulls creatures towards the bullet, over the ground.
class BulletFeature_Gather : public BulletFeature {
public:
    Engine::Curve SpeedByDistance = Engine::Curve::EaseInOut(0, 1, 1, 0);  // units a second; 1 is the whole radius
    float Radius = 5;

protected:
    void Enable(Bullet& bullet) const override;
};

}  // namespace Ashvane
