#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "core/pools/IdleItems.h"
#include "engine/base/PerWorld.h"

namespace Ashvane {

// One shared pool for each class. It owns all items, also those in use. Keep a plain pointer to an item that only you
// release, and a `Lease` to one that others may release.
template <class TItem> class ObjectPool {
public:
    static TItem& Get() {  // a released item as it was left, or a new one
        Store& store = Engine::PerWorld<Store>();
        TItem* const item = store.Idle.Empty() ? nullptr : store.Idle.Pop();
        return item != nullptr ? *item : *store.Made.emplace_back(std::make_unique<TItem>());
    }
    static void Release(TItem* item) {  // ignores nullptr and items that were already released
        if (item == nullptr) return;
        Store& store = Engine::PerWorld<Store>();
        if (!store.Idle.Claim(*item)) return;
        EndRunOf(*item);
        store.Idle.Push(*item);
    }
    static void Dispose() {  // destroys the free items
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
