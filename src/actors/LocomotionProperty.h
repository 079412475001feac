#pragma once

#include "actors/AttributeProperty.h"

namespace Ashvane {

// The speeds at which an actor moves and turns. To slow an actor or speed it up, change the attribute
// `MoveSpeedMultiplier`.
class LocomotionProperty {
public:
    // In degrees per second, metres per second, metres per second squared.
    void Initialize(AttributeProperty& attributeProperty, float rotationSpeed, float basicMovementSpeed,
                    float basicMovementAcceleration);

    float MoveSpeedMultiplier() const;
    void SetMovementMultiplier(float multiplier);
    void ResetMovementMultiplier() { SetMovementMultiplier(1); }

    float RotationSpeed() const { return m_RotationSpeed; }
    float BasicMovementSpeed() const { return m_BasicMovementSpeed; }
    float MovementSpeed() const { return m_BasicMovementSpeed * MoveSpeedMultiplier(); }
    float MovementAcceleration() const { return m_BasicMovementAcceleration * MoveSpeedMultiplier(); }

private:
    AttributeProperty* m_AttributeProperty = nullptr;  // the same actor's attributes
    float m_RotationSpeed = 0, m_BasicMovementSpeed = 0, m_BasicMovementAcceleration = 0;
};

}  // namespace Ashvane
