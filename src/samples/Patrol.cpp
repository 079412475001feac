/*
 * Walks an agent around its places and picks the next one on arrival. A refused destination leaves
 * m_Walks false, so the next frame tries the following place without logging an arrival.
 */
#include "samples/Patrol.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/navigation/NavAgent.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane {

using namespace Engine;

void Patrol::OnFrame() {
    NavAgent& agent = *Object().Get<NavAgent>();
    if (m_Walks && agent.RemainingDistance() > 0) return;
    if (m_Walks) {
        const Vector3 place = GetTransform().Position();
        Log::Tell(fmt::format("{} arrives at {:.1f}, {:.1f}", Object().Name, place.x, place.z));
    }
    m_Walks = agent.SetDestination(Places[m_Next]);
    m_Next = (m_Next + 1) % Places.size();
}

}  // namespace Ashvane
