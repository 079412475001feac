#pragma once

#include <vector>

namespace Tables {

// How the difficulty of a room is shared out among its waves.
struct MonsterWaveRatio {
    int WaveCount = 0;
    std::vector<float> RatioDistribution;
};

}  // namespace Tables
