#pragma once

#include "core/pools/IdleItems.h"

namespace Ashvane {

// Base of pools. The derived pool makes the items and decides who owns them.
template <class TItem> class AbstractPool {
public:
    AbstractPool() = default;
    AbstractPool(const AbstractPool&) = delete;
    AbstractPool& operator=(const AbstractPool&) = delete;
    virtual ~AbstractPool() = default;

    TItem& Get() {  // the item released last, or a new one
        TItem* item = nullptr;
        while (item == nullptr && !m_Pool.Empty()) item = m_Pool.Pop();
        if (item == nullptr) item = &NewItem();
        OnGet(*item);
        return *item;
    }
    void Release(TItem* item) {  // ignores nullptr and items that were already released
        if (item == nullptr || !m_Pool.Claim(*item)) return;
        OnRelease(*item);
        EndRunOf(*item);
        m_Pool.Push(*item);
    }
    void Clear() {
        while (!m_Pool.Empty()) {
            if (TItem* item = m_Pool.Pop()) OnClear(*item);
        }
    }

protected:
    virtual TItem& NewItem() = 0;
    virtual void OnGet(TItem&) {}
    virtual void OnRelease(TItem&) {}
    virtual void OnClear(TItem&) {}  // the item leaves the pool for good

private:
    IdleItems<TItem> m_Pool;
};

}  // namespace Ashvane
