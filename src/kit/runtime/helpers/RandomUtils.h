#pragma once

#include <ranges>
#include <span>
#include <vector>

namespace Halvexkit::Utils {

// Draws an index by weight; 0 when all weights are 0.
int RandomByWeight(std::span<const int> weights);

// Draws a key from a map of ids and weights; the last id when all weights are 0, and 0 for an empty map.
template <class Map>
    requires requires { typename Map::mapped_type; }
int RandomByWeight(const Map& weights) {
    std::vector<int> values;
    values.reserve(weights.size());
    for (const auto& [id, weight] : weights) values.push_back(weight);
    int chosen = RandomByWeight(values);
    int last = 0;
    for (const auto& [id, weight] : weights) {
        last = id;
        if (chosen-- == 0 && weight > 0) break;
    }
    return last;
}

// The numbers from `begin` to `end`, both included, in random order.
std::vector<int> GetRandomList(int begin, int end);

}  // namespace Halvexkit::Utils
