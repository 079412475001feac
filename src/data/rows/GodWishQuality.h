/*
 * Holds the name and value pairs that a wish has at one quality, reached through the ids in
 * GodWish::QualityList.
 */
#pragma once

#include <string_view>

namespace Tables {

// A wish's variables at one quality.
struct GodWishQuality {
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
    // From here on the values are whole numbers, while variables 0 to 4 are floats.
    int VariableValue5 = 0;
    std::string_view VariableName6;
    int VariableValue6 = 0;
    std::string_view VariableName7;
    int VariableValue7 = 0;
};

}  // namespace Tables
