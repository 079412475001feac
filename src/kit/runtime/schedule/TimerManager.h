#pragma once

#include <mutex>
#include <vector>

#include "engine/base/Listener.h"
#include "kit/runtime/Manager.h"

namespace Halvexkit {

// Calls its callbacks once a frame with the frame's game time, in the order of their addition.
class TimerManager : public Manager<TimerManager> {
public:
    void AddDelegate(Engine::Listener<float> callback);  // from any thread; called from the next frame on

protected:
    void OnFrame() override;

private:
    std::vector<Engine::Listener<float>> m_TimerDelegates;
    std::vector<Engine::Listener<float>> m_UpdateList;  // this frame's copy; a member, so that frames allocate nothing
    std::mutex m_Lock;
};

}  // namespace Halvexkit
