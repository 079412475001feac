#pragma once

#include <algorithm>
#include <vector>

namespace Ashvane {

// The entry with this key. Adds one at the end if there is none.
template <class T, class K> T& FindOrAdd(std::vector<T>& list, int T::* key, K value) {
    const auto found = std::ranges::find(list, int(value), key);
    if (found != list.end()) return *found;
    T& added = list.emplace_back();
    added.*key = int(value);
    return added;
}

}  // namespace Ashvane
