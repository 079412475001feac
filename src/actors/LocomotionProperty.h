#pragma once

#include "actors/AttributeProperty.h"

namespace Ashvane {

// How fast an actor moves and turns. Whoever slows him or speeds him up does it through the attribute.
class LocomotionProperty {
public:
    // Degrees, units per second, units per second squared.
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
    AttributeProperty* m_AttributeProperty = nullptr;  // of the same actor
    float m_RotationSpeed = 0, m_BasicMovementSpeed = 0, m_BasicMovementAcceleration = 0;
};

}  // namespace Ashvane
