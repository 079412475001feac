#pragma once

#include <any>
#include <memory>
#include <vector>

#include "engine/base/PerWorld.h"
#include "kit/runtime/DebugUtil.h"

namespace Plexor {

class IObjectPool {
public:
    virtual ~IObjectPool() = default;
    virtual std::any Alloc() = 0;            // holds a std::shared_ptr to an object of the pool's class
    virtual void Free(std::any object) = 0;  // ignores anything else
    virtual void Shrink() = 0;               // destroys half of the free objects, the latest first
};

// Free objects of one class. The latest one is reused first.
template <class T> class ObjectPoolImp : public IObjectPool {
public:
    std::shared_ptr<T> AllocTyped() {
        if (m_CachedObjects.empty()) return std::make_shared<T>();
        std::shared_ptr<T> object = std::move(m_CachedObjects.back());
        m_CachedObjects.pop_back();
        return object;
    }
    std::any Alloc() override { return AllocTyped(); }
    void Free(std::any object) override {
        const auto* const own = std::any_cast<std::shared_ptr<T>>(&object);
        if (own != nullptr && *own != nullptr) m_CachedObjects.push_back(*own);
    }
    void Shrink() override { m_CachedObjects.resize(m_CachedObjects.size() / 2); }

private:
    std::vector<std::shared_ptr<T>> m_CachedObjects;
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
