#pragma once

#include "data/rows/Enumerations.h"

namespace Tables {

// One condition of a drama. Only what its type asks for counts.
struct DramaCondition {
    int ID = 0;
    DramaConditionType Type{};
    int RoleId = 0;  // -1: whoever is played
    int MonsterId = 0;
    Tables::LevelType LevelType{};
    int LevelId = 0;
    int FlagstoneId = 0;
    int Time = 0;  // how often, at least
};

}  // namespace Tables
