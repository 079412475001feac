/*
 * Walks an agent along a path on its navigation mesh, one step at a time. Locate refreshes the
 * cached spot and path when the object was moved from outside or the meshes were rebuilt. Step
 * asks Steer for a direction, then either follows the corners or leaves the path to pass others
 * and lets FindBack mend it. The corners are stored in reverse, so the next one is at the back and
 * reaching it is a pop_back.
 */
#include "engine/navigation/NavAgent.h"

#include <algorithm>
#include <limits>
#include <utility>

#include "engine/base/PerWorld.h"
#include "engine/navigation/Avoidance.h"
#include "engine/navigation/NavigationWorld.h"
#include "engine/navigation/Walkers.h"
#include "engine/scene/Transform.h"

namespace Ashvane::Engine {

namespace {

bool SamePoint(Vector3 a, Vector3 b) { return a.x == b.x && a.y == b.y && a.z == b.z; }
Vector3 Level(Vector3 vector) { return {vector.x, 0, vector.z}; }

}  // namespace

void NavAgent::OnEnable() { PerWorld<Walkers>().Add(*this); }

const NavSurface* NavAgent::Surface() const { return PerWorld<NavigationWorld>().SurfaceFor(AgentType); }

float NavAgent::Radius() const { return Surface() != nullptr ? Surface()->Agent().Radius : 0.5f; }

// The cache holds while both the build number and the position are unchanged. The comparison is
// exact, so methods that move the object read m_Seen back from the transform afterwards.
bool NavAgent::Locate() const {
    const int build = PerWorld<NavigationWorld>().Builds();
    const Vector3 position = GetTransform().Position();
    if (build == m_Build && SamePoint(position, m_Seen)) return m_Spot.has_value();
    m_Build = build;
    m_Seen = position;
    m_Spot = Surface() != nullptr ? Surface()->Under(position, AreaMask) : std::nullopt;
    // Only an agent that had a path gets a new one. If it is now off the mesh, Plan drops the
    // path.
    if (m_Way) Plan();
    return m_Spot.has_value();
}

void NavAgent::Plan() const {
    m_Way.reset();
    if (!m_Spot) return;
    if (const auto target = Surface()->Under(m_Destination, AreaMask)) {
        m_Way = Surface()->Path(*m_Spot, *target, AreaMask);
    }
    if (m_Way) {
        // Start, A, B becomes B, A: the next corner is last and the destination first.
        std::ranges::reverse(*m_Way);
        m_Way->pop_back();  // removes the start
    }
}

bool NavAgent::SetDestination(Vector3 destination) {
    if (!ActiveAndEnabled() || !Locate()) return false;
    constexpr float Reach = 2;  // metres: a destination this close to the mesh is moved to its nearest point
    const auto nearest = Surface()->Nearest(destination, Reach, AreaMask);
    m_Destination = nearest ? nearest->Position : destination;
    Plan();
    if (m_Way) return true;
    // No complete path exists, so the agent goes straight as far as the mesh lets it.
    const NavRay ray = Surface()->Raycast(*m_Spot, destination, AreaMask);
    constexpr float Nowhere = 0.05f;
    // The ray ends within 5 cm of the agent, so there is nothing to walk; the call succeeds
    // without a path.
    if (Distance(Level(ray.Position), Level(m_Seen)) < Nowhere) return true;
    // Stored as the destination too, so that a later Plan leads to this point and not to the
    // unreachable one.
    m_Destination = ray.Position;
    m_Way = std::vector{ray.Position};
    return true;
}

bool NavAgent::HasPath() const { return Locate() && m_Way.has_value(); }

float NavAgent::RemainingDistance() const {
    // An agent that has arrived has an empty path, not a missing one, and gets 0 instead of
    // infinity.
    if (!HasPath()) return std::numeric_limits<float>::infinity();
    float distance = 0;
    Vector3 from = m_Seen;
    for (auto corner = m_Way->rbegin(); corner != m_Way->rend(); ++corner) {
        distance += Distance(from, *corner);
        from = *corner;
    }
    return distance;
}

bool NavAgent::CanReach(Vector3 point) const {
    if (!Locate()) return false;
    const auto target = Surface()->Under(point, AreaMask);
    return target && Surface()->Path(*m_Spot, *target, AreaMask);
}

void NavAgent::Move(Vector3 delta) {
    if (!Locate()) return;
    m_Spot = Surface()->Slide(*m_Spot, m_Seen + delta, AreaMask);
    GetTransform().SetPosition(m_Spot->Position);
    m_Seen = GetTransform().Position();
    FindBack();
}

Walker NavAgent::AsWalker() const {
    // HasPath calls Locate, so this comes before m_Seen is read below. An empty path means that
    // the agent has arrived.
    const bool walking = !Stopped && Speed > 0 && HasPath() && !m_Way->empty();
    return {InstanceId(), m_Seen, m_Velocity, Radius(), AvoidancePriority, walking};
}

void NavAgent::Step(float seconds, std::span<const Walker> others) {
    const Walker self = AsWalker();
    // Replaced also when the agent stands still, so that the distance covers just the time since
    // the previous step.
    const float moved = Distance(self.Position, std::exchange(m_Before, self.Position));
    m_Velocity = {};
    if (!self.Walking) {
        m_Side = {};
        return;
    }
    const Vector3 wanted = Normalize(Level(m_Way->back() - m_Seen));
    if (!m_Side.Stays) {
        m_Side.Left = BendsRight();  // the path bends around an obstacle, so there is more room on the outer side
    } else if (moved < Speed * seconds / 4) {
        m_Side.Left = !m_Side.Left;  // hardly moved: blocked on this side
    }
    const Vector3 way = Steer(self, wanted, Speed, RemainingDistance(), m_Side, others);
    // A direction equal to the wanted one means the way is free, and zero means wait. Anything
    // else is a detour, and its side is kept for the next step.
    m_Side.Stays = !SamePoint(way, wanted) && !SamePoint(way, {});
    if (m_Side.Stays) {
        // Wanted {0, 0, 1} and way {-1, 0, 0} give y = -1, which is left.
        m_Side.Left = Cross(wanted, way).y < 0;
        StandAt(Surface()->Slide(*m_Spot, m_Seen + way * (Speed * seconds), AreaMask), seconds);
        FindBack();
    } else if (SamePoint(way, wanted)) {
        StandAt(Surface()->Slide(*m_Spot, GoAlong(Speed * seconds), AreaMask), seconds);
    }
}

bool NavAgent::BendsRight() const {
    if (m_Way->size() < 2) return false;
    const Vector3 corner = m_Way->back(), ahead = corner - m_Seen, after = (*m_Way)[m_Way->size() - 2] - corner;
    // Compares the horizontal directions before and after the corner: {0, 0, 1} followed by {1, 0,
    // 0} gives 1 > 0, a right bend.
    return ahead.z * after.x > ahead.x * after.z;
}

// The position after walking this length along the path. Removes the corners that are reached.
Vector3 NavAgent::GoAlong(float length) {
    Vector3 position = m_Seen;
    while (!m_Way->empty()) {
        const Vector3 ahead = Level(m_Way->back() - position);
        const float distance = Length(ahead);
        // A corner at distance 0 never gets here with a length of 0 or more, so this doesn't
        // divide by zero. With length 0.5 and a corner 0.3 away, the corner is removed and 0.2 is
        // left for the next.
        if (distance > length) return position + ahead * (length / distance);
        length -= distance;
        position = m_Way->back();
        m_Way->pop_back();
    }
    return position;
}

// After leaving the path: skips the next corner when the one after it is in sight, and finds a new path when none is.
void NavAgent::FindBack() {
    if (!m_Way || m_Way->empty()) return;
    // Looks from m_Spot, so callers must update the spot first.
    const auto sees = [&](std::size_t corner) { return Surface()->Sees(*m_Spot, (*m_Way)[corner], AreaMask); };
    const std::size_t next = m_Way->size() - 1;
    if (next > 0 && sees(next - 1)) {
        m_Way->pop_back();
    } else if (!sees(next)) {
        Plan();
    }
}

void NavAgent::StandAt(const NavSpot& spot, float seconds) {
    // Needs the old m_Seen, which is overwritten at the end.
    const Vector3 moved = spot.Position - m_Seen, level = Level(moved);
    m_Velocity = moved / seconds;
    Quaternion rotation = GetTransform().Rotation();
    // Below a tenth of a millimetre the movement has no useful direction, so the agent keeps its
    // rotation.
    if (Length(level) > 1e-4f) rotation = RotateTowards(rotation, LookRotation(level), TurnSpeed * seconds);
    GetTransform().SetPose(spot.Position, rotation);
    m_Spot = spot;
    m_Seen = GetTransform().Position();
}

}  // namespace Ashvane::Engine
