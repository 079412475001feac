/*
 * Switches a component on and off through its object.
 */
#include "engine/scene/Component.h"

#include "engine/scene/SceneObject.h"

namespace Ashvane::Engine {

Transform& Component::GetTransform() const { return m_Object->GetTransform(); }

void Component::SetEnabled(bool enabled) {
    if (m_Enabled == enabled) return;
    m_Enabled = enabled;
    // On an inactive or still waking object only the flag changes; GoLive and EndLive are for
    // active ones.
    if (m_Object == nullptr || !m_Object->m_ActiveNow || m_Object->m_Waking) return;
    if (enabled) {
        m_Object->GoLive(*this);
    } else {
        m_Object->EndLive(*this);
    }
}

}  // namespace Ashvane::Engine
