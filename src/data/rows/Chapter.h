#pragma once

#include <vector>

namespace Tables {

// One chapter of a run.
struct Chapter {
    int ID = 0;
    int FollowUpChapterID = 0;  // 0: the run ends after this chapter
    std::vector<int> Themes;    // one theme is drawn; it decides about the rooms and monsters
    int LevelRoomNum = 0;
    std::vector<int> DistributionSections;  // where each type of room may come in the chapter
    bool IsFirstChapter = false;
    float TargetMetaRewardsRatio = 0;     // share of rewards that are kept after the run
    std::vector<int> UnEliteableSection;  // numbers of the rooms without elites
    int MonsterGenAlgorithmID = 0;        // for rooms without an algorithm of their own
    float ReflectPower = 0;               // factor on reflected damage, added to the hero's own
    float RetreatPower = 0;               // factor on the damage of collisions after a knock-back
};

}  // namespace Tables
