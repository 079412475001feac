#pragma once

#include <vector>

namespace Tables {

// How a room's difficulty is divided among its waves.
struct MonsterWaveRatio {
    int WaveCount = 0;
    std::vector<float> RatioDistribution;
};

}  // namespace Tables
