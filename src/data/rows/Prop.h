#pragma once

#include <string>

#include "data/rows/Enumerations.h"

namespace Tables {

// What a room may leave behind as a reward.
struct Prop {
    int ID = 0;
    PropType Type = PropType::BlasphemyFlagstone;
    PropCategory Category = PropCategory::InGame;
    std::string DropResPath;
    std::string RewardTipsResPath;  // shown before the door that leads to it
    std::string Alias;              // its name on the screen
    float Value = 0;
};

}  // namespace Tables
