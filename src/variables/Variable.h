#pragma once

#include <string>

#include "engine/data/Describe.h"
#include "variables/Fwd.h"

namespace Ashvane {

// An authored number: either a plain one, or "$Name" for a variable of the ability that uses it.
class Variable {
public:
    Variable() = default;
    Variable(float value) : m_Value(value) {}
    Variable(int value) : m_Value(float(value)) {}

    float FloatValue(const VariableContainer& container) const;
    int IntValue(const VariableContainer& container) const;  // rounded towards zero

private:
    DESCRIBED(Variable);

    std::string m_GUID;  // empty for a plain number
    float m_Value = 0;   // the plain number; also used when the container lacks the variable
};

}  // namespace Ashvane
