/*
 * Slides actors to an end point that is worked out once, when the slide begins. Begin takes an
 * agent from the pool, starts it and puts it into the world's DashAgents, which moves the agents
 * in its list on each update. An agent whose slide is over, stopped or replaced leaves the list,
 * gives the actor its root motion back and returns to the pool. Start and End have to stay paired,
 * because the first disables root motion and the second enables it.
 */
#include "abilities/DashAgent.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "actors/Actor.h"
#include "core/helpers/LayerDefine.h"
#include "core/helpers/RaycastHitPool.h"
#include "core/pools/ObjectPool.h"
#include "core/time/MonoManager.h"
#include "engine/loop/Time.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"

namespace Ashvane {

using Engine::Vector3;

// The agents of all actors that slide now.
class DashAgents : public Engine::Tracked {
public:
    DashAgent* Of(const Actor& actor) const {
        const auto found = std::ranges::find(m_Agents, &actor, [](const DashAgent* a) { return a->m_Actor.Get(); });
        return found != m_Agents.end() ? *found : nullptr;
    }
    void Add(DashAgent& agent) {
        // The update is registered with the first slide and stays registered, so later slides must
        // not register it again.
        if (!std::exchange(m_IsUpdated, true))
            MonoManager::Instance().RegisterUpdate(Engine::Bind<&DashAgents::Update>(*this));
        m_Agents.push_back(&agent);
    }
    void End(DashAgent& agent) {
        std::erase(m_Agents, &agent);
        // Ending needs the actor, which Dispose clears, so it comes before the release.
        agent.End();
        ObjectPool<DashAgent>::Release(&agent);
    }

private:
    void Update() {
        // Runs backwards because End erases the agent from the list: only agents that have already
        // been updated move to another place.
        for (std::size_t i = m_Agents.size(); i-- > 0;) {
            if (!m_Agents[i]->Update()) End(*m_Agents[i]);
        }
    }

    std::vector<DashAgent*> m_Agents;
    bool m_IsUpdated = false;  // true from the first slide on
};

void DashAgent::Begin(Actor& actor, const Way& way) {
    DashAgents& agents = Engine::PerWorld<DashAgents>();
    if (DashAgent* const running = agents.Of(actor)) {
        if (!way.IsDashing) return;
        // The old slide ends first, so that its End doesn't enable the root motion that the new
        // Start disables.
        agents.End(*running);
    }
    DashAgent& agent = ObjectPool<DashAgent>::Get();
    agent.Start(actor, way);
    agents.Add(agent);
}

void DashAgent::Stop(const Actor& actor) {
    DashAgents& agents = Engine::PerWorld<DashAgents>();
    if (DashAgent* const running = agents.Of(actor)) agents.End(*running);
}

void DashAgent::Start(Actor& actor, const Way& way) {
    m_Actor = &actor;
    m_StartPosition = actor.Position();
    m_EndPosition = FindEnd(actor, way);
    m_Direction = Normalize(m_EndPosition - m_StartPosition);
    // Agents come from a pool, so the timer and m_CastAnyActor may still hold what the last slide
    // left there.
    m_Timer = 0;
    m_Duration = way.Duration;
    m_StopWhenCastOtherActor = way.StopWhenCastOtherActor;
    m_CastAnyActor = false;
    m_SpeedLine = way.SpeedLine;
    actor.ShowSpeedLine(-way.Direction, m_SpeedLine(0));
    actor.DisableRootMotion();
}

// The end of the full distance, unless the ground ends before. When the actor may cross the obstacle, it ends on the
// nearest ground beyond the full distance, or else on the farthest ground between the obstacle and there.
Vector3 DashAgent::FindEnd(const Actor& actor, const Way& way) {
    constexpr float LeastStep = 0.1f;  // metres, for actors without a radius
    const Engine::NavFilter filter = actor.NavMeshQueryFilter();
    const Vector3 start = actor.Position();
    const Vector3 direction = Normalize(Vector3{way.Direction.x, 0, way.Direction.z});
    const Engine::NavRay ray = Engine::Navigation::Raycast(start, start + direction * way.Distance, filter);
    if (!ray.Stopped) return start + direction * way.Distance;
    if (!way.CrossCollider) return ray.Position;
    const float step = std::max(actor.Radius(), LeastStep), farthest = way.Distance * DashFixMultiplier;
    const auto footing = [&](float distance) {
        return Engine::Navigation::Sample(start + direction * distance, step, filter);
    };
    // With a distance of 4, a radius of 0.5 and an obstacle at 2, this tries 4.5, 5 and so on to
    // 7.5, then 8 by itself, then goes back from 3.5 to 2.5.
    for (float distance = way.Distance + step; distance < farthest; distance += step) {
        if (const auto found = footing(distance)) return *found;
    }
    if (const auto found = footing(farthest)) return *found;
    for (float distance = way.Distance - step; distance > ray.Distance; distance -= step) {
        if (const auto found = footing(distance)) return *found;
    }
    return ray.Position;
}

bool DashAgent::Update() {
    if (!m_Actor || !m_Actor->ActiveAndEnabled()) return false;
    m_Timer += Engine::Time::Delta();
    // A duration of 0 gives the end position at once, and the slide is over after this one update.
    const float part = m_Duration > 0 ? Engine::Clamp01(m_Timer / m_Duration) : 1;
    m_Actor->ShowSpeedLine(-m_Actor->Forward(), m_SpeedLine(part));
    // After meeting another actor the slide still lasts for its full duration, with the speed line
    // shown and root motion off, but the position isn't set any more.
    if (!m_CastAnyActor) {
        const Vector3 next = Lerp(m_StartPosition, m_EndPosition, part);
        m_Actor->GetTransform().SetPosition(m_StopWhenCastOtherActor ? StopAtOthers(next) : next);
    }
    return m_Timer < m_Duration;
}

// The sphere of the cast stands on the ground. With its centre at the feet it would pass under the round lower ends of
// the other actors' bodies.
Vector3 DashAgent::StopAtOthers(Vector3 next) {
    const Vector3 position = m_Actor->Position();
    const float radius = m_Actor->Radius();
    const int creatures = LayerDefine::Player().Mask | LayerDefine::Monster().Mask;
    auto hits = RaycastHitPool::SmallRaycastHit();
    const int count = Engine::Physics::SphereCast(position + Vector3{0, radius, 0}, radius, m_Direction,
                                                  Distance(position, next), creatures, hits, Engine::Triggers::Ignore);
    for (int i = 0; i < count && !m_CastAnyActor; i++) {
        // The cast can hit the sliding actor's own body, which must not stop it.
        if (&hits[i].Body->Object() == &m_Actor->Object()) continue;
        next = position + m_Direction * hits[i].Distance;
        m_CastAnyActor = true;
    }
    ArrayPoolRelease::Release(std::move(hits));
    return next;
}

void DashAgent::End() {
    if (!m_Actor) return;
    m_Actor->EnableRootMotion();
    m_Actor->HideSpeedLine();
}

}  // namespace Ashvane
