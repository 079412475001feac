/*
 * Applies the modifiers anew at each read and leaves m_Value alone, so removing one also undoes
 * its effect.
 */
#include "variables/VariableRef.h"

namespace Ashvane {

VariableRef::VariableRef(const VariableDefine& define)
    : m_Name(define.Name), m_GUID(define.GUID), m_Value(define.Value) {}

VariableRef& VariableRef::operator=(const VariableRef& other) {
    m_Name = other.m_Name;
    m_GUID = other.m_GUID;
    // Read before the modifiers are cleared, so even self-assignment keeps 10 for a doubled 5.
    m_Value = other.Value();
    m_Modifier.clear();
    return *this;
}

float VariableRef::Value() const {
    float value = m_Value;
    for (const VariableModifier& modifier : m_Modifier) modifier(value);
    return value;
}

void VariableRef::AddModifier(const VariableModifier& modifier) {
    RemoveModifier(modifier);
    m_Modifier.push_back(modifier);
}

void VariableRef::RemoveModifier(const VariableModifier& modifier) {
    // Modifiers that are `Gone` are dropped on the way.
    std::erase_if(m_Modifier, [&](const VariableModifier& each) { return each == modifier || each.Gone(); });
}

}  // namespace Ashvane
