#pragma once

#include <string_view>

#include "data/rows/Enumerations.h"

namespace Tables {

// A skill of a hero, a god or a monster. The ability with the same id reads the variables by name.
struct Skill {
    int ID = 0;
    std::string_view Name;
    SkillType Type{};
    float CollingTime = 0;  // seconds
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
};

}  // namespace Tables
