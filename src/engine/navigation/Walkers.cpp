#include "engine/navigation/Walkers.h"

#include <algorithm>

namespace Ashvane::Engine {

void Walkers::Add(NavAgent& agent) {
    const auto entry = std::ranges::lower_bound(m_Agents, agent.InstanceId(), {}, &Ref<NavAgent>::Id);
    if (entry == m_Agents.end() || entry->Id() != agent.InstanceId()) m_Agents.insert(entry, &agent);
}

void Walkers::Look() {
    m_Seen.clear();
    for (const Ref<NavAgent>& agent : m_Agents) m_Seen.push_back(agent->AsWalker());
}

void Walkers::Step(float seconds) {
    constexpr float Hurry = 2;  // agents step aside at twice the speed of the fastest one, so faster than it approaches
    if (seconds <= 0) return;
    std::erase_if(m_Agents, [](const Ref<NavAgent>& agent) { return !agent || !agent->ActiveAndEnabled(); });
    Look();
    for (const Ref<NavAgent>& agent : m_Agents) agent->Step(seconds, m_Seen);
    Look();
    float fastest = 0;  // not the agent's own speed, which may be 0 when it stands
    for (const Ref<NavAgent>& agent : m_Agents) fastest = std::max(fastest, agent->Speed);
    for (std::size_t i = 0; i < m_Agents.size(); i++) {
        const Vector3 aside = StepAside(m_Seen[i], m_Seen);
        const float length = Length(aside), longest = Hurry * fastest * seconds;
        if (length > 0) m_Agents[i]->Move(aside * std::min(1.0f, longest / length));
    }
}

}  // namespace Ashvane::Engine
