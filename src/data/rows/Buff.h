#pragma once

#include <string_view>

#include "data/rows/Enumerations.h"

namespace Tables {

// A state that an ability puts on somebody for a while. The ability of the same number reads the variables by name.
struct Buff {
    int ID = 0;
    std::string_view Name;
    Tables::OverlayType OverlayType{};  // what happens when it comes again while it runs
    std::string_view VariableName0;
    float VariableValue0 = 0;
    std::string_view VariableName1;
    float VariableValue1 = 0;
    std::string_view VariableName2;
    float VariableValue2 = 0;
    std::string_view VariableName3;
    float VariableValue3 = 0;
    std::string_view VariableName4;
    float VariableValue4 = 0;
};

}  // namespace Tables
