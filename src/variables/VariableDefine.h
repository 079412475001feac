#pragma once

#include <string>
#include <string_view>

namespace Ashvane {

// A variable that an ability declares. Each running ability has its own `VariableRef` of it.
struct VariableDefine {
    bool Enable = true;  // false: the variable is left out when the ability runs
    std::string Name;    // table rows and passive effects use this name
    std::string GUID;    // authored numbers refer to this id
    float Value = 0;

    // "Damage" also stands for "Damage00" to "Damage99": an ability may have several variables of one kind.
    static bool IsSameVariable(std::string_view nameWithIndex, std::string_view name);
};

}  // namespace Ashvane
