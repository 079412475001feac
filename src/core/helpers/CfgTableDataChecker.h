#pragma once

#include <span>

namespace Ashvane {

// Knows the values that stand for "no value" in the tables.
class CfgTableDataChecker {
public:
    static constexpr bool IsIntValid(int value) { return value != -1; }
    static constexpr bool IsIntListValid(std::span<const int> list) {
        return !list.empty() && !(list.size() == 1 && list[0] == 0);
    }
};

}  // namespace Ashvane
