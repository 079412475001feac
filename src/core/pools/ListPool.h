#pragma once

#include <utility>
#include <vector>

#include "engine/base/PerWorld.h"

namespace Ashvane {

// Temporary lists that keep their capacity: `auto list = ListPool<Actor*>::Get();` and at the end
// `ListPool<Actor*>::Release(std::move(list));`. A list that isn't released is freed like any vector.
template <class TItem> class ListPool {
public:
    static std::vector<TItem> Get() {  // always empty
        auto& idle = Engine::PerWorld<Store>().Idle;
        if (idle.empty()) return {};
        std::vector<TItem> list = std::move(idle.back());
        idle.pop_back();
        return list;
    }
    static void Release(std::vector<TItem>&& list) {
        list.clear();
        if (list.capacity() > 0) Engine::PerWorld<Store>().Idle.push_back(std::move(list));
    }
    static void Dispose() { Engine::PerWorld<Store>().Idle.clear(); }

private:
    struct Store {
        std::vector<std::vector<TItem>> Idle;
    };
};

}  // namespace Ashvane
