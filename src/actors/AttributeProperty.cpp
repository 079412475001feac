/*
 * Stores base values and computes the effective ones at each reading, by adding what the modifiers
 * return at that moment. Writes touch the base value only, and listeners hear of them after it is
 * stored.
 */
#include "actors/AttributeProperty.h"

#include <algorithm>
#include <cassert>

#include "engine/base/Maths.h"

namespace Ashvane {

int AttributeProperty::Index(AttributeType attribute) {
    assert(int(attribute) >= 0 && int(attribute) < AttributeCount);
    return int(attribute);
}

float AttributeProperty::GetValue(AttributeType attribute) const {
    float value = m_Attributes[Index(attribute)];
    for (const AttributeModifier& modifier : m_Modifiers) {
        if (modifier.Attribute == attribute) value += modifier.Modifier();
    }
    // Rounded after the sum, so fractions of several modifiers count together: 10 + 0.4 + 0.4
    // gives 11.
    return AttributeExtension::IsInteger(attribute) ? Engine::RoundHalfEven(value) : value;
}

void AttributeProperty::SetValue(AttributeType attribute, float newValue) {
    const float oldValue = GetValue(attribute);
    AttributeType limit;
    if (AttributeExtension::IsInteger(attribute)) newValue = Engine::RoundHalfEven(newValue);
    // The limit includes its modifiers: with a `MaxHealth` of 100 and a modifier of 20, setting
    // `CurrentHealth` to 150 stores 120.
    if (AttributeExtension::TryGetLimit(attribute, limit)) newValue = Engine::Clamp(newValue, 0.0f, GetValue(limit));
    // An unchanged base value raises no event.
    if (Engine::Approximately(GetBaseValue(attribute), newValue)) return;
    m_Attributes[Index(attribute)] = newValue;
    OnAttributeChange.Invoke({attribute, oldValue, newValue});
}

void AttributeProperty::AddModifier(int id, AttributeType attribute, std::function<float()> modifier) {
    m_Modifiers.push_back({id, attribute, std::move(modifier)});
}

void AttributeProperty::RemoveModifier(int id) {
    const auto found = std::ranges::find(m_Modifiers, id, &AttributeModifier::ID);
    if (found != m_Modifiers.end()) m_Modifiers.erase(found);
}

}  // namespace Ashvane
