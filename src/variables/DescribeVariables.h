#pragma once

#include "engine/data/Describe.h"
#include "engine/data/Form.h"
#include "variables/Variable.h"
#include "variables/VariableDefine.h"

DESCRIBE(Ashvane::VariableDefine, (), Enable, Name, GUID, Value);
DESCRIBE(Ashvane::Variable, (), m_GUID, m_Value);

namespace Ashvane::Engine {

// A number, or "$Name"; then the value that the code gave it serves abilities without that variable.
template <> struct Form<Variable> {
    static void Read(const Json& from, Variable& into, Faults& faults, Fit fit);
    static Json Write(const Variable& from, bool withNulls);
};

template <> struct Form<VariableDefine> {  // or just its name, which is its GUID, too
    static void Read(const Json& from, VariableDefine& into, Faults& faults, Fit fit);
    static Json Write(const VariableDefine& from, bool withNulls);
};

}  // namespace Ashvane::Engine
