#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Listener.h"
#include "variables/VariableDefine.h"

namespace Ashvane {

// Changes a number in place each time it is read: `Bind<&Effect::Double>(*this)`. Found again by receiver and method.
using VariableModifier = Engine::Listener<float&>;

// One number of a running ability. Several abilities may share it.
class VariableRef {
public:
    VariableRef() = default;
    explicit VariableRef(const VariableDefine& define);
    VariableRef(const VariableRef& other) { *this = other; }
    VariableRef& operator=(const VariableRef& other);  // with the value as it reads now, and without modifiers

    float Value() const;                                // modified, the first added first
    void SetValue(float value) { m_Value = value; }     // modifiers stay
    float SourceValue() const { return m_Value; }       // not modified
    const std::string& Name() const { return m_Name; }  // see VariableDefine
    const std::string& GUID() const { return m_GUID; }
    bool Is(std::string_view name) const { return VariableDefine::IsSameVariable(m_Name, name); }

    void AddModifier(const VariableModifier& modifier);  // once only: added again it moves to the end
    void RemoveModifier(const VariableModifier& modifier);
    void ClearModifiers() { m_Modifier.clear(); }

private:
    std::string m_Name, m_GUID;
    float m_Value = 0;
    std::vector<VariableModifier> m_Modifier;
};

}  // namespace Ashvane
