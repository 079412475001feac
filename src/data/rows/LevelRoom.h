#pragma once

#include <string_view>
#include <vector>

#include "data/rows/Enumerations.h"

namespace Tables {

// A room that a run can lead through.
struct LevelRoom {
    int ID = 0;  // the hub is 1000
    int ThemeID = 0;
    Tables::LevelType LevelType{};
    std::string_view SceneRes;
    std::vector<int> MonsterGenGroups;          // fixed waves, one group is drawn; empty: the algorithm makes the waves
    std::vector<int> MonsterGroupRandomWeight;  // one weight for each group
    int MonsterGenAlgorithmID = 0;              // 0: the chapter's algorithm
    bool IsRepeatable = false;
    std::vector<EntranceDir> EntranceDirs;
    std::vector<EntranceDir> ExitDirs;
    std::vector<PropType> InGameRewards;
    std::vector<PropType> MetaRewards;
    int GodWishAlgorithmID = 0;
    int IntensifyAlgorithmID = 0;
};

}  // namespace Tables
