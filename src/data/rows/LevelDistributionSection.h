#pragma once

#include "data/rows/Enumerations.h"

namespace Tables {

// Where in a chapter a type of room may stand.
struct LevelDistributionSection {
    int ID = 0;
    Tables::LevelType LevelType{};
    int SectionMin = 0;              // first room, counted from 1
    int SectionMax = 0;              // last room
    bool CertainlyGenerate = false;  // by the last room at the latest
    float RandomWeight = 0;
    int Priority = 0;          // among those that are certain
    int CanGenerateTimes = 0;  // 0: any number
    int CanEnterTimes = 0;     // 0: any number
};

}  // namespace Tables
