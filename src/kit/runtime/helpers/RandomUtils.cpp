/*
 * Draws indices by weight and shuffles ranges of whole numbers, both with the engine's random
 * source.
 */
#include "kit/runtime/helpers/RandomUtils.h"

#include <numeric>
#include <utility>

#include "engine/base/Random.h"
#include "kit/runtime/Fwd.h"

namespace Halvexkit::Utils {

int RandomByWeight(std::span<const int> weights) {
    const std::int64_t total = std::accumulate(weights.begin(), weights.end(), std::int64_t(0));
    const std::int64_t drawn = Engine::Random::Long(0, total);
    std::int64_t sum = 0;
    for (std::size_t i = 0; i < weights.size(); i++) {
        // Index i owns the drawn values from the old sum up to the new one minus 1. With weights
        // 2, 0 and 3, a drawn 2 gives index 2.
        sum += weights[i];
        if (sum > drawn) return int(i);
    }
    return 0;
}

std::vector<int> GetRandomList(int begin, int end) {
    std::vector<int> numbers(std::size_t(std::max(end - begin + 1, 0)));
    std::iota(numbers.begin(), numbers.end(), begin);
    const int last = int(numbers.size()) - 1;
    // Each place swaps with itself or a later one, so no number is lost or doubled.
    for (int index = 0; index <= last; index++) std::swap(numbers[index], numbers[Engine::Random::Int(index, last)]);
    return numbers;
}

}  // namespace Halvexkit::Utils
