#pragma once

#include "combat/Fwd.h"
#include "engine/base/Maths.h"

namespace Ashvane {

// Moves one bullet.
class BulletMovementHandler {
public:
    virtual ~BulletMovementHandler() = default;

    Engine::Vector3 Movement;  // world-space movement of the last step

    virtual void SetDestination(Engine::Vector3 worldPosition) {}
    virtual void Update(float deltaTime) = 0;
    virtual void Release() = 0;  // returns the handler to its pool
    void SetSpeedMultiplier(float multiplier) { m_SpeedMultiplier = multiplier; }

protected:
    Bullet* m_Bullet = nullptr;
    float m_SpeedMultiplier = 1;
};

}  // namespace Ashvane
