#pragma once

#include <vector>

#include "core/pools/ObjectPool.h"

namespace Ashvane {

// Collects items of an `ObjectPool` and releases them together.
template <class TItem> class ObjectPoolInstance {
public:
    ObjectPoolInstance() = default;
    ObjectPoolInstance(const ObjectPoolInstance&) = delete;
    ObjectPoolInstance& operator=(const ObjectPoolInstance&) = delete;
    ~ObjectPoolInstance() { Dispose(); }

    TItem& Get() { return ObjectPool<TItem>::Get(); }
    void Release(TItem* item) { m_Pool.push_back(item); }
    void Dispose() {  // releases the last one first
        for (; !m_Pool.empty(); m_Pool.pop_back()) ObjectPool<TItem>::Release(m_Pool.back());
    }

private:
    std::vector<TItem*> m_Pool;
};

}  // namespace Ashvane
