#pragma once

#include <vector>

namespace Tables {

// What a hero has at one level.
struct RoleLevelProperty {
    int RoleID = 0;
    int Level = 0;
    int Health = 0;
    int InitialGold = 0;
    int RebirthTime = 0;
    int Exp = 0;                   // needed for the next level; 0: there is none
    std::vector<int> Rewards;      // props, given when the level is reached
    std::vector<int> NumOfReward;  // one for each prop
};

}  // namespace Tables
