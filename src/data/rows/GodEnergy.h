#pragma once

#include "data/rows/Enumerations.h"

namespace Tables {

// What a god's great skill costs.
struct GodEnergy {
    Tables::GodType GodType{};
    int MaxValue = 0;
    int SlotCount = 0;
};

}  // namespace Tables
