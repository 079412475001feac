#pragma once

#include <array>
#include <functional>
#include <vector>

#include "actors/AttributeType.h"
#include "core/events/NiceDelegate.h"

namespace Ashvane {

struct AttributeModifier {
    int ID = 0;  // chosen by the code that adds the modifier, and needed to remove it
    AttributeType Attribute{};
    std::function<float()> Modifier;  // returns the addition; called at every reading
};

struct AttributeChangeInfo {
    Ashvane::AttributeType AttributeType{};
    float OldValue = 0, NewValue = 0;
};

// An actor's attributes. `SetValue` sets the value without modifiers; `GetValue` adds them.
class AttributeProperty {
public:
    static constexpr int AttributeCount = int(AttributeType::DamageToShieldAddition) + 1;

    NiceDelegate<const AttributeChangeInfo&> OnAttributeChange;

    float GetValue(AttributeType attribute) const;
    float GetBaseValue(AttributeType attribute) const { return m_Attributes[Index(attribute)]; }  // without modifiers
    // Clamped to the attribute's limit, and rounded if the attribute is a whole number.
    void SetValue(AttributeType attribute, float newValue);
    // Sets the value without limit, rounding and event.
    void InitializeValue(AttributeType attribute, float value) { m_Attributes[Index(attribute)] = value; }

    void AddModifier(int id, AttributeType attribute, std::function<float()> modifier);
    void RemoveModifier(int id);            // removes the first modifier with this id
    void Clear() { m_Attributes.fill(0); }  // doesn't remove modifiers

private:
    static int Index(AttributeType attribute);

    std::array<float, AttributeCount> m_Attributes{};
    std::vector<AttributeModifier> m_Modifiers;
};

}  // namespace Ashvane
