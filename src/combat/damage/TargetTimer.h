#pragma once

#include <unordered_map>

#include "core/pools/IPoolDisposable.h"
#include "engine/loop/Time.h"

namespace Ashvane {

// Keeps the strikes on one target apart, by instance id.
class TargetTimer : public IPoolDisposable {
public:
    static float Now() { return Engine::Time::Now(); }

    // True when more than this many seconds have passed since the last look at this target. The first look is false.
    bool Check(int id, float interval) {
        const auto [last, isNew] = m_Timer.try_emplace(id, Now());
        const bool due = !isNew && last->second + interval < Now();
        last->second = Now();
        return due;
    }
    void Clear() { m_Timer.clear(); }
    void Dispose() override { Clear(); }

private:
    std::unordered_map<int, float> m_Timer;  // game time of the last look
};

}  // namespace Ashvane
