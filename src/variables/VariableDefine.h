#pragma once

#include <string>
#include <string_view>

namespace Ashvane {

// A number that an ability declares. The ability's own copy of it is a `VariableRef`.
struct VariableDefine {
    bool Enable = true;  // others are left out when the ability runs
    std::string Name;    // by which rows of the tables and passive effects address it
    std::string GUID;    // by which authored numbers are bound to it
    float Value = 0;

    // "Damage" also stands for "Damage00" to "Damage99": an ability may have several of a kind.
    static bool IsSameVariable(std::string_view nameWithIndex, std::string_view name);
};

}  // namespace Ashvane
