#pragma once

#include <string_view>

#include "data/rows/Enumerations.h"

namespace Tables {

// What a room may leave behind as a reward.
struct Prop {
    int ID = 0;
    PropType Type = PropType::BlasphemyFlagstone;
    PropCategory Category = PropCategory::InGame;
    std::string_view DropResPath;
    std::string_view RewardTipsResPath;  // shown before the door that leads to it
    std::string_view Alias;              // its name on the screen
    float Value = 0;
};

}  // namespace Tables
