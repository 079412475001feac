#pragma once

#include <vector>

namespace Tables {

// One chapter of a run.
struct Chapter {
    int ID = 0;
    int FollowUpChapterID = 0;  // 0: the run ends here
    std::vector<int> Themes;    // one is drawn, and the rooms and monsters with it
    int LevelRoomNum = 0;
    std::vector<int> DistributionSections;  // which types of room may stand where
    bool IsFirstChapter = false;
    float TargetMetaRewardsRatio = 0;     // share of rewards that outlast the run
    std::vector<int> UnEliteableSection;  // numbers of the rooms without elites
    int MonsterGenAlgorithmID = 0;        // for rooms that name none
    float ReflectPower = 0;               // damage of returned shots is multiplied by it
    float RetreatPower = 0;               // so is the knock-back
};

}  // namespace Tables
