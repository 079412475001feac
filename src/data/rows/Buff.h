#pragma once

#include <string_view>

#include "data/rows/Enumerations.h"

namespace Tables {

// A temporary state of an actor. The ability with the same id reads the variables by name.
struct Buff {
    int ID = 0;
    std::string_view Name;
    Tables::OverlayType OverlayType{};  // what happens when the buff is added again while it lasts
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
