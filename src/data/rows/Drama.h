#pragma once

#include <vector>

#include "data/rows/Enumerations.h"

namespace Tables {

// A story that is told when something happens.
struct Drama {
    int ID = 0;
    std::vector<int> SentenceList;  // first sentence of each section
    DramaTriggerType TriggerType{};
    std::vector<int> Conditions;  // ids; all conditions must hold
    DramaActType ActType{};
    Tables::SectionPlayMode SectionPlayMode{};
};

}  // namespace Tables
