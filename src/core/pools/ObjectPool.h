#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "core/pools/IdleItems.h"
#include "engine/base/PerWorld.h"

namespace Ashvane {

// One pool for each class, shared by everybody. It owns what it makes, also while that is in use: keep a plain pointer
// to what you took yourself and a `Lease` to what others may give back.
template <class TItem> class ObjectPool {
public:
    static TItem& Get() {  // as it was given back, or made anew
        Store& store = Engine::PerWorld<Store>();
        TItem* const item = store.Idle.Empty() ? nullptr : store.Idle.Pop();
        return item != nullptr ? *item : *store.Made.emplace_back(std::make_unique<TItem>());
    }
    static void Release(TItem* item) {  // none, and what is here already, is ignored
        if (item == nullptr) return;
        Store& store = Engine::PerWorld<Store>();
        if (!store.Idle.Claim(*item)) return;
        EndRunOf(*item);
        store.Idle.Push(*item);
    }
    static void Dispose() {  // ends what isn't in use
        Store& store = Engine::PerWorld<Store>();
        std::erase_if(store.Made, [&](const auto& item) { return store.Idle.Contains(*item); });
        store.Idle.Clear();
    }

private:
    struct Store {
        std::vector<std::unique_ptr<TItem>> Made;
        IdleItems<TItem> Idle;
    };
};

}  // namespace Ashvane
