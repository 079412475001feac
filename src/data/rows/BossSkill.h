#pragma once

#include <vector>

namespace Tables {

// A boss's skills from some distance on, in each of its four stages. Several rows may name the same boss.
struct BossSkill {
    int ID = 0;
    int BossID = 0;            // id of the boss's Monster row
    float Stage1Distance = 0;  // metres; negative: this row adds nothing to the stage
    std::vector<int> Stage1SkillPool;
    std::vector<float> Stage1SkillWeight;  // one for each skill of the pool
    float Stage2Distance = 0;
    std::vector<int> Stage2SkillPool;
    std::vector<float> Stage2SkillWeight;
    float Stage3Distance = 0;
    std::vector<int> Stage3SkillPool;
    std::vector<float> Stage3SkillWeight;
    float Stage4Distance = 0;
    std::vector<int> Stage4SkillPool;
    std::vector<float> Stage4SkillWeight;
};

}  // namespace Tables
