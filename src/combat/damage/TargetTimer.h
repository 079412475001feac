#pragma once

#include <unordered_map>

#include "core/pools/IPoolDisposable.h"
#include "engine/loop/Time.h"

namespace Ashvane {

// Limits how often each target is hit, by instance id.
class TargetTimer : public IPoolDisposable {
public:
    static float Now() { return Engine::Time::Now(); }

    // Returns whether more than `interval` seconds have passed since the last call for this target. False at the first
    // call. Each call restarts the interval.
    bool Check(int id, float interval) {
        const auto [last, isNew] = m_Timer.try_emplace(id, Now());
        const bool due = !isNew && last->second + interval < Now();
        last->second = Now();
        return due;
    }
    void Clear() { m_Timer.clear(); }
    void Dispose() override { Clear(); }

private:
    std::unordered_map<int, float> m_Timer;  // game time of the last call, by target
};

}  // namespace Ashvane
