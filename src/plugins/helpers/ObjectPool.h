#pragma once

#include <memory>
#include <vector>

#include "engine/base/PerWorld.h"
#include "kit/runtime/DebugUtil.h"

namespace Plexor {

class IObjectPool {
public:
    virtual ~IObjectPool() = default;
    virtual void Shrink() = 0;  // lets half of what is free go, the latest first
};

// Free objects of one class, the latest of which is handed out first.
template <class T> class ObjectPoolImp : public IObjectPool {
public:
    std::unique_ptr<T> Alloc() {
        if (m_CachedObjects.empty()) return std::make_unique<T>();
        std::unique_ptr<T> object = std::move(m_CachedObjects.back());
        m_CachedObjects.pop_back();
        return object;
    }
    void Free(std::unique_ptr<T> object) {
        if (object != nullptr) m_CachedObjects.push_back(std::move(object));
    }
    void Shrink() override { m_CachedObjects.resize(m_CachedObjects.size() / 2); }

private:
    std::vector<std::unique_ptr<T>> m_CachedObjects;
};

// One pool for each class.
class ObjectPool {
public:
    template <class T> static ObjectPoolImp<T>& Get() {
        static_assert(std::is_default_constructible_v<T>);
        struct Holder {
            Holder() { Ashvane::Engine::PerWorld<ObjectPool>().m_AllPools.push_back(&Pool); }
            ObjectPoolImp<T> Pool;
        };
        return Ashvane::Engine::PerWorld<Holder>().Pool;
    }
    static void Shrink() {
        Halvexkit::DebugUtil::Log("ObjectPool.Shrink");
        for (IObjectPool* const pool : Ashvane::Engine::PerWorld<ObjectPool>().m_AllPools) pool->Shrink();
    }

private:
    std::vector<IObjectPool*> m_AllPools;  // in the order of their first use
};

}  // namespace Plexor
