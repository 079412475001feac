/*
 * Calls the callbacks by index and through a copy, since a Register during the loop may reallocate
 * m_Updates.
 */
#include "kit/runtime/schedule/GeneralUpdate.h"

#include <utility>

namespace Halvexkit {

void GeneralUpdate::Register(Engine::Listener<> callback) {
    if (callback) m_Updates.push_back(std::move(callback));
}

void GeneralUpdate::OnFrame() {
    for (std::size_t i = 0; i < m_Updates.size(); i++) {
        const Engine::Listener<> callback = m_Updates[i];  // the list may grow meanwhile
        callback();
    }
}

}  // namespace Halvexkit
