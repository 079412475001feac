#pragma once

#include <string_view>

#include "data/rows/Enumerations.h"

namespace Tables {

// A reward that a room can give.
struct Prop {
    int ID = 0;
    PropType Type = PropType::BlasphemyFlagstone;
    PropCategory Category = PropCategory::InGame;
    std::string_view DropResPath;
    std::string_view RewardTipsResPath;  // shown at doors whose room has this reward
    std::string_view Alias;              // name on the screen
    float Value = 0;
};

}  // namespace Tables
