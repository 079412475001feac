#pragma once

#include <vector>

namespace Ashvane {

struct SkillWeight {
    int SkillId = 0;
    float Weight = 0;
};

namespace Gameplay {

// What a boss chooses from in one of his stages, from this distance on.
struct BossSkill {
    float Distance = 0;
    std::vector<SkillWeight> SkillWeights;
};

}  // namespace Gameplay

}  // namespace Ashvane
