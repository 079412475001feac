/*
 * Keeps an actor's base speeds here and the movement multiplier in the actor's attributes.
 * `Initialize` has to come first, because the multiplier is reached through the pointer that it
 * stores.
 */
#include "actors/LocomotionProperty.h"

namespace Ashvane {

void LocomotionProperty::Initialize(AttributeProperty& attributeProperty, float rotationSpeed, float basicMovementSpeed,
                                    float basicMovementAcceleration) {
    m_AttributeProperty = &attributeProperty;
    m_RotationSpeed = rotationSpeed;
    m_BasicMovementSpeed = basicMovementSpeed;
    m_BasicMovementAcceleration = basicMovementAcceleration;
    // Only after the pointer is set, since the reset writes through it.
    ResetMovementMultiplier();
}

float LocomotionProperty::MoveSpeedMultiplier() const {
    return m_AttributeProperty->GetValue(AttributeType::MoveSpeedMultiplier);
}

void LocomotionProperty::SetMovementMultiplier(float multiplier) {
    m_AttributeProperty->SetValue(AttributeType::MoveSpeedMultiplier, multiplier);
}

}  // namespace Ashvane
