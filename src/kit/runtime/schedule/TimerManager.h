#pragma once

#include <mutex>
#include <vector>

#include "engine/base/Listener.h"
#include "kit/runtime/Manager.h"

namespace Halvexkit {

// Calls the added callbacks once per frame with the frame's length in game time, in the order of their addition.
class TimerManager : public Manager<TimerManager> {
public:
    // Any thread may call; the callback is called from the next frame on.
    void AddDelegate(Engine::Listener<float> callback);

protected:
    void OnFrame() override;

private:
    std::vector<Engine::Listener<float>> m_TimerDelegates;
    std::vector<Engine::Listener<float>> m_UpdateList;  // the copy for this frame; a member, to avoid allocations
    std::mutex m_Lock;
};

}  // namespace Halvexkit
