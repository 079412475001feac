#pragma once

#include "data/rows/Enumerations.h"

namespace Tables {

// The energy that a god's ultimate skill costs.
struct GodEnergy {
    Tables::GodType GodType{};
    int MaxValue = 0;
    int SlotCount = 0;
};

}  // namespace Tables
