#pragma once

#include <vector>

namespace Tables {

// A hero's values at one level.
struct RoleLevelProperty {
    int RoleID = 0;
    int Level = 0;
    int Health = 0;
    int InitialGold = 0;
    int RebirthTime = 0;
    int Exp = 0;                   // experience that the next level costs; 0 at the last level
    std::vector<int> Rewards;      // ids of props, given when the level is reached
    std::vector<int> NumOfReward;  // one number for each prop
};

}  // namespace Tables
