#pragma once

#include "combat/Fwd.h"
#include "combat/damage/DamageEnumerations.h"
#include "engine/base/Maths.h"

namespace Ashvane {

// Changes the position and rotation with which a bullet starts.
class BulletLocator {
public:
    virtual ~BulletLocator() = default;
    virtual void Locate(const IDamageMaker& maker, TargetFilter targetFilter, Engine::Vector3& position,
                        Engine::Quaternion& rotation) const = 0;
};

}  // namespace Ashvane
