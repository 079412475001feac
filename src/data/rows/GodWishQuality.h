#pragma once

#include <string>

namespace Tables {

// A wish's variables at one quality.
struct GodWishQuality {
    int ID = 0;
    std::string VariableName0;
    float VariableValue0 = 0;
    std::string VariableName1;
    float VariableValue1 = 0;
    std::string VariableName2;
    float VariableValue2 = 0;
    std::string VariableName3;
    float VariableValue3 = 0;
    std::string VariableName4;
    float VariableValue4 = 0;
    std::string VariableName5;
    int VariableValue5 = 0;
    std::string VariableName6;
    int VariableValue6 = 0;
    std::string VariableName7;
    int VariableValue7 = 0;
};

}  // namespace Tables
