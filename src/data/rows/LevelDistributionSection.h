#pragma once

#include "data/rows/Enumerations.h"

namespace Tables {

// Where in a chapter a type of room may come.
struct LevelDistributionSection {
    int ID = 0;
    Tables::LevelType LevelType{};
    int SectionMin = 0;              // number of the first room, counted from 1
    int SectionMax = 0;              // number of the last room
    bool CertainlyGenerate = false;  // must come by the last room of the section
    float RandomWeight = 0;
    int Priority = 0;          // the highest one comes first when several sections must come in the same room
    int CanGenerateTimes = 0;  // 0: any number
    int CanEnterTimes = 0;     // 0: any number
};

}  // namespace Tables
