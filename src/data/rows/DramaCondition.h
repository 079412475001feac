#pragma once

#include "data/rows/Enumerations.h"

namespace Tables {

// One condition of a drama. Its type decides which of the other fields are used.
struct DramaCondition {
    int ID = 0;
    DramaConditionType Type{};
    int RoleId = 0;  // -1: any hero
    int MonsterId = 0;
    Tables::LevelType LevelType{};
    int LevelId = 0;
    int FlagstoneId = 0;
    int Time = 0;  // how often it must have happened at least; rebirths, relives and springs need one time more
};

}  // namespace Tables
