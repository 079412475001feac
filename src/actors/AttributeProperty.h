#pragma once

#include <array>
#include <functional>
#include <vector>

#include "actors/AttributeType.h"
#include "core/events/NiceDelegate.h"

namespace Ashvane {

struct AttributeModifier {
    int ID = 0;  // chosen by whoever adds it, who removes it by this
    AttributeType Attribute{};
    std::function<float()> Modifier;  // what is added, asked at every reading
};

struct AttributeChangeInfo {
    Ashvane::AttributeType AttributeType{};
    float OldValue = 0, NewValue = 0;
};

// An actor's attributes. A value is written without what its modifiers add, and read with that.
class AttributeProperty {
public:
    static constexpr int AttributeCount = int(AttributeType::DamageToShieldAddition) + 1;

    NiceDelegate<const AttributeChangeInfo&> OnAttributeChange;

    float GetValue(AttributeType attribute) const;
    float GetBaseValue(AttributeType attribute) const { return m_Attributes[Index(attribute)]; }  // without modifiers
    void SetValue(AttributeType attribute, float newValue);  // within its limit, and in whole numbers where it counts
    void InitializeValue(AttributeType attribute, float value) { m_Attributes[Index(attribute)] = value; }  // as it is

    void AddModifier(int id, AttributeType attribute, std::function<float()> modifier);
    void RemoveModifier(int id);            // the first of this id
    void Clear() { m_Attributes.fill(0); }  // modifiers stay

private:
    static int Index(AttributeType attribute);

    std::array<float, AttributeCount> m_Attributes{};
    std::vector<AttributeModifier> m_Modifiers;
};

}  // namespace Ashvane
