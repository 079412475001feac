#pragma once

#include <string>

#include "data/rows/Enumerations.h"

namespace Tables {

// The stone through which a god speaks and offers wishes.
struct Flagstone {
    int ID = 0;
    Tables::GodType GodType{};
    std::string DropResPath;
    std::string GodName;
    std::string GodTitle;
    int AlgorithmID = 0;            // 0: the room's
    std::string RewardTipsResPath;  // shown before the door that leads to it
};

}  // namespace Tables
