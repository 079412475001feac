#pragma once

#include <vector>

namespace Ashvane {

struct SkillWeight {
    int SkillId = 0;
    float Weight = 0;
};

namespace Gameplay {

// The skills that a boss draws from in one of its stages, when its target is farther away than this.
struct BossSkill {
    float Distance = 0;
    std::vector<SkillWeight> SkillWeights;
};

}  // namespace Gameplay

}  // namespace Ashvane
