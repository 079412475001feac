#pragma once

#include <algorithm>
#include <vector>

#include "engine/base/PerWorld.h"

namespace Ashvane::Engine {

// The enabled components of one class, oldest first. The components enter and leave it when they are enabled and
// disabled.
template <class T> class LiveList {
public:
    static const std::vector<T*>& All() { return PerWorld<LiveList>().m_All; }
    static void Enter(T& component) {
        std::vector<T*>& all = PerWorld<LiveList>().m_All;
        all.insert(std::ranges::upper_bound(all, component.InstanceId(), {}, &T::InstanceId), &component);
    }
    static void Leave(T& component) { std::erase(PerWorld<LiveList>().m_All, &component); }

private:
    std::vector<T*> m_All;
};

}  // namespace Ashvane::Engine
