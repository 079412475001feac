#pragma once

#include <string_view>

#include "data/rows/Enumerations.h"

namespace Tables {

// The stone through which a god speaks and offers wishes.
struct Flagstone {
    int ID = 0;
    Tables::GodType GodType{};
    std::string_view DropResPath;
    std::string_view GodName;
    std::string_view GodTitle;
    int AlgorithmID = 0;                 // 0: the room's
    std::string_view RewardTipsResPath;  // shown before the door that leads to it
};

}  // namespace Tables
