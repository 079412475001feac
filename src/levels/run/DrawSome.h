#pragma once

#include <utility>
#include <vector>

#include "engine/base/Random.h"

namespace Ashvane {

template <class T> T DrawOne(std::vector<T>& pool) {  // removes a random item; the pool must not be empty
    const auto drawn = pool.begin() + Engine::Random::Int(0, int(pool.size()));
    T item = std::move(*drawn);
    pool.erase(drawn);
    return item;
}

// Draws up to `num` different items, all equally likely.
template <class T> std::vector<T> DrawSome(std::vector<T> pool, int num) {
    std::vector<T> drawn;
    while (int(drawn.size()) < num && !pool.empty()) drawn.push_back(DrawOne(pool));
    return drawn;
}

}  // namespace Ashvane
