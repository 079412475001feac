#pragma once

#include <string_view>
#include <vector>

#include "data/rows/Enumerations.h"

namespace Tables {

// A room that a run may lead through.
struct LevelRoom {
    int ID = 0;  // the hub is 1000
    int ThemeID = 0;
    Tables::LevelType LevelType{};
    std::string_view SceneRes;
    std::vector<int> MonsterGenGroups;          // fixed waves to draw from; empty: the algorithm makes them
    std::vector<int> MonsterGroupRandomWeight;  // one for each group
    int MonsterGenAlgorithmID = 0;              // 0: the chapter's
    bool IsRepeatable = false;
    std::vector<EntranceDir> EntranceDirs;
    std::vector<EntranceDir> ExitDirs;
    std::vector<PropType> InGameRewards;
    std::vector<PropType> MetaRewards;
    int GodWishAlgorithmID = 0;
    int IntensifyAlgorithmID = 0;
};

}  // namespace Tables
