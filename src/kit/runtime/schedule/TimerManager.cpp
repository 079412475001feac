/*
 * Copies the callbacks under m_Lock and calls them after releasing it, so a callback can itself
 * call AddDelegate without a deadlock; the addition waits for the next frame.
 */
#include "kit/runtime/schedule/TimerManager.h"

#include <utility>

#include "engine/loop/Time.h"

namespace Halvexkit {

void TimerManager::AddDelegate(Engine::Listener<float> callback) {
    if (!callback) return;
    std::lock_guard lock(m_Lock);
    m_TimerDelegates.push_back(std::move(callback));
}

void TimerManager::OnFrame() {
    {
        std::lock_guard lock(m_Lock);
        m_UpdateList = m_TimerDelegates;
    }
    const float delta = Engine::Time::Delta();
    for (const Engine::Listener<float>& callback : m_UpdateList) callback(delta);
}

}  // namespace Halvexkit
