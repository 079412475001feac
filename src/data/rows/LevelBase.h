#pragma once

#include <string_view>
#include <vector>

#include "data/rows/Enumerations.h"

namespace Tables {

// Rules for one type of room.
struct LevelBase {
    LevelType Type{};
    // Whether the interval counts from the last offered or the last entered room of this type.
    LevelGenIntervalType GenIntervalType{};
    int GenIntervalValue = 0;                       // smallest number of rooms between two of this type
    std::vector<PropCategory> CanDropPropCategory;  // empty: any category
    std::string_view TypePreviewRes;                // unused
};

}  // namespace Tables
