#pragma once

#include <cstdint>
#include <map>
#include <mutex>
#include <string>
#include <vector>

#include "engine/base/Listener.h"
#include "engine/base/Tracked.h"
#include "kit/runtime/Fwd.h"

namespace Halvexkit {

// Runs actions on the main thread after a delay. A later request with the same key replaces the earlier one, so that
// a burst of requests runs one action.
class DelayActionManager : public Engine::Tracked {
public:
    static DelayActionManager& Instance();

    // Any thread may call. Below 1 ms the action runs at once, on the caller's thread. It isn't run when its receiver
    // has been destroyed by then.
    void DebounceInMainThread(const std::string& key, int timeMs, Engine::Listener<> action);

private:
    struct Request {
        std::int64_t Due = 0;  // on the clock of Utils::GetTimeStamp
        std::int64_t Number = 0;
        Engine::Listener<> Action;
    };

    void Register();
    void Update(float delta);
    std::vector<std::string> KeysByDueTime();
    Engine::Listener<> TakeIfDue(const std::string& key, std::int64_t now);

    std::once_flag m_Registered;
    std::map<std::string, Request> m_Requests;
    std::int64_t m_Count = 0;
    std::mutex m_Lock;        // guards the two above
    float m_CurrentTime = 0;  // game time since the last check
};

}  // namespace Halvexkit
