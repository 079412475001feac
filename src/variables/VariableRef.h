#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Listener.h"
#include "variables/VariableDefine.h"

namespace Ashvane {

// Changes a variable's value each time it is read: `Bind<&Effect::Double>(*this)`. Modifiers are compared by receiver
// and method.
using VariableModifier = Engine::Listener<float&>;

// One variable of a running ability. Several containers may share it.
class VariableRef {
public:
    VariableRef() = default;
    explicit VariableRef(const VariableDefine& define);
    VariableRef(const VariableRef& other) { *this = other; }
    VariableRef& operator=(const VariableRef& other);  // copies the current, modified value but no modifiers

    float Value() const;                                // with all modifiers, in the order of their addition
    void SetValue(float value) { m_Value = value; }     // keeps the modifiers
    float SourceValue() const { return m_Value; }       // without modifiers
    const std::string& Name() const { return m_Name; }  // see `VariableDefine`
    const std::string& GUID() const { return m_GUID; }
    bool Is(std::string_view name) const { return VariableDefine::IsSameVariable(m_Name, name); }

    void AddModifier(const VariableModifier& modifier);  // a modifier that is added again moves to the end
    void RemoveModifier(const VariableModifier& modifier);
    void ClearModifiers() { m_Modifier.clear(); }

private:
    std::string m_Name, m_GUID;
    float m_Value = 0;
    std::vector<VariableModifier> m_Modifier;
};

}  // namespace Ashvane
