#pragma once

#include <algorithm>
#include <unordered_map>
#include <vector>

#include "core/pools/CustomObjectPool.h"
#include "engine/base/PerWorld.h"

namespace Ashvane {

// Buffers of an exact length, for queries that write into them. `Get` always returns them cleared.
template <class TItem> class ArrayPool {
public:
    using Array = std::vector<TItem>;

    static Array Get(int length) { return GetPool(length).Get(); }
    static void Release(Array&& array) {
        if (!array.empty()) GetPool(int(array.size())).Release(std::move(array));
    }
    static void Clear() { Engine::PerWorld<Store>().Pools.clear(); }

    static CustomObjectPool<Array>& GetPool(int length) {
        auto& pools = Engine::PerWorld<Store>().Pools;
        const auto found = pools.find(length);
        if (found != pools.end()) return found->second;
        return pools.try_emplace(
                        length, [length] { return Array(std::size_t(length)); }, nullptr, OnRelease)
            .first->second;
    }

private:
    struct Store {
        std::unordered_map<int, CustomObjectPool<Array>> Pools;
    };
    static void OnRelease(Array& array) { std::ranges::fill(array, TItem()); }
};

// Releases a buffer without naming its item type.
class ArrayPoolRelease {
public:
    template <class TItem> static void Release(std::vector<TItem>&& array) {
        ArrayPool<TItem>::Release(std::move(array));
    }
};

}  // namespace Ashvane
