#pragma once

#include <vector>

#include "data/rows/Enumerations.h"

namespace Tables {

// A story told when something happens.
struct Drama {
    int ID = 0;
    std::vector<int> SentenceList;  // where each of its sections begins
    DramaTriggerType TriggerType{};
    std::vector<int> Conditions;  // all must hold
    DramaActType ActType{};
    Tables::SectionPlayMode SectionPlayMode{};
};

}  // namespace Tables
