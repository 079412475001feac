#pragma once

#include "core/pools/IdleItems.h"

namespace Ashvane {

// Things that are used again. A derived pool says how one is made, and who owns it.
template <class TItem> class AbstractPool {
public:
    AbstractPool() = default;
    AbstractPool(const AbstractPool&) = delete;
    AbstractPool& operator=(const AbstractPool&) = delete;
    virtual ~AbstractPool() = default;

    TItem& Get() {  // the one given back last, or a new one
        TItem* item = nullptr;
        while (item == nullptr && !m_Pool.Empty()) item = m_Pool.Pop();
        if (item == nullptr) item = &NewItem();
        OnGet(*item);
        return *item;
    }
    void Release(TItem* item) {  // none, and what is here already, is ignored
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
    virtual void OnClear(TItem&) {}  // leaves the pool for good

private:
    IdleItems<TItem> m_Pool;
};

}  // namespace Ashvane
