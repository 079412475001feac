#pragma once

#include <string_view>

#include "data/rows/Enumerations.h"

namespace Tables {

// A god's stone, at which the god speaks and offers wishes.
struct Flagstone {
    int ID = 0;
    Tables::GodType GodType{};
    std::string_view DropResPath;
    std::string_view GodName;
    std::string_view GodTitle;
    int AlgorithmID = 0;                 // 0: the room's algorithm is used
    std::string_view RewardTipsResPath;  // shown at doors whose room has this flagstone as its reward
};

}  // namespace Tables
