#include "core/helpers/RandomUtility.h"

#include <cstdint>

#include "engine/base/Random.h"

namespace Ashvane {

RandomWeightObject* RandomUtility::WeightRandom(std::span<RandomWeightObject> pool, RandomDataType) {
    if (pool.size() == 1) return pool.data();
    constexpr int Parts = 100000;  // steps per unit of weight
    float sum = 0;
    for (RandomWeightObject& candidate : pool) {
        candidate.SectionMin = sum;
        sum += candidate.Weight;
        candidate.SectionMax = sum;
    }
    const auto drawn = std::int64_t(Engine::Random::Float(0, sum * Parts));
    const std::int64_t whole = drawn / Parts;
    const auto factor = float(whole);
    for (RandomWeightObject& candidate : pool) {
        if (candidate.SectionMin <= factor && factor < candidate.SectionMax) return &candidate;
    }
    return nullptr;
}

}  // namespace Ashvane
