#pragma once

#include <string_view>
#include <vector>

#include "data/rows/Enumerations.h"

namespace Tables {

// Rules for one type of room.
struct LevelBase {
    LevelType Type{};
    LevelGenIntervalType GenIntervalType{};         // what the interval counts
    int GenIntervalValue = 0;                       // rooms between two of this type, at least
    std::vector<PropCategory> CanDropPropCategory;  // empty: any
    std::string_view TypePreviewRes;                // unused
};

}  // namespace Tables
