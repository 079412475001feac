#pragma once

#include <string>

#include "engine/data/Describe.h"
#include "variables/Fwd.h"

namespace Ashvane {

// An authored number, written as one, or "$Name": the variable of the ability that uses it.
class Variable {
public:
    Variable() = default;
    Variable(float value) : m_Value(value) {}
    Variable(int value) : m_Value(float(value)) {}

    float FloatValue(const VariableContainer& container) const;
    int IntValue(const VariableContainer& container) const;  // without its fraction

private:
    DESCRIBED(Variable);

    std::string m_GUID;  // empty: a plain number
    float m_Value = 0;   // also for a container without that variable
};

}  // namespace Ashvane
