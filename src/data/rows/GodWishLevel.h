#pragma once

#include <string_view>

namespace Tables {

// The amounts that one level adds to a wish's variables.
struct GodWishLevel {
    int ID = 0;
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
    std::string_view VariableName5;
    int VariableValue5 = 0;
    std::string_view VariableName6;
    int VariableValue6 = 0;
    std::string_view VariableName7;
    int VariableValue7 = 0;
    int UpLevelRequiredProp = 0;     // unused
    int UpLevelRequiredPropNum = 0;  // cost of the talent's upgrade to this level
};

}  // namespace Tables
