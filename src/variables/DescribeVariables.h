#pragma once

#include "engine/data/Describe.h"
#include "engine/data/Form.h"
#include "variables/Variable.h"
#include "variables/VariableDefine.h"

DESCRIBE(Ashvane::VariableDefine, (), Enable, Name, GUID, Value);
DESCRIBE(Ashvane::Variable, (), m_GUID, m_Value);

namespace Ashvane::Engine {

// A number, or "$Name" for a variable of the ability. As an object, it can have both: the value is used by abilities
// without that variable.
template <> struct Form<Variable> {
    static void Read(const Json& from, Variable& into, Faults& faults, Fit fit);
    static Json Write(const Variable& from, bool withNulls);
};

template <> struct Form<VariableDefine> {  // a name alone is also used as the GUID
    static void Read(const Json& from, VariableDefine& into, Faults& faults, Fit fit);
    static Json Write(const VariableDefine& from, bool withNulls);
};

}  // namespace Ashvane::Engine
