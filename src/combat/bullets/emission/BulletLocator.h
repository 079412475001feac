#pragma once

#include "combat/Fwd.h"
#include "combat/damage/DamageEnumerations.h"
#include "engine/base/Maths.h"

namespace Ashvane {

// Shifts and turns where a bullet starts.
class BulletLocator {
public:
    virtual ~BulletLocator() = default;
    virtual void Locate(const IDamageMaker& maker, TargetFilter targetFilter, Engine::Vector3& position,
                        Engine::Quaternion& rotation) const = 0;
};

// The offsets below are as seen from the emission.

class BulletLocator_AtPoint : public BulletLocator {
public:
    Engine::Vector3 Offset;
    float RandomRotation = 0;  // degrees to either side at most, about the bullet's own up

    void Locate(const IDamageMaker&, TargetFilter, Engine::Vector3&, Engine::Quaternion&) const override;
};

class BulletLocator_AtPointButRandomRotation : public BulletLocator {  // any rotation in space
public:
    Engine::Vector3 Offset;

    void Locate(const IDamageMaker&, TargetFilter, Engine::Vector3&, Engine::Quaternion&) const override;
};

class BulletLocator_RandomInCircle : public BulletLocator {
public:
    Engine::Vector2 CenterOffset;  // to the right, ahead
    float Radius = 0;

    void Locate(const IDamageMaker&, TargetFilter, Engine::Vector3&, Engine::Quaternion&) const override;
};

class BulletLocator_RandomInCircleTargetFirst
    : public BulletLocator {  // on somebody within the radius, if there is one
public:
    Engine::Vector3 Offset;
    float Radius = 0;

    void Locate(const IDamageMaker&, TargetFilter, Engine::Vector3&, Engine::Quaternion&) const override;
};

}  // namespace Ashvane
