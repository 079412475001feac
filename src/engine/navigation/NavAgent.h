#pragma once

#include <optional>
#include <span>
#include <vector>

#include "engine/navigation/Avoidance.h"
#include "engine/navigation/Fwd.h"
#include "engine/navigation/NavSpot.h"
#include "engine/scene/Component.h"

namespace Ashvane::Engine {

// Walks to a destination over the navigation mesh, at an even speed, and turns toward its movement. A position that is
// written from outside puts it there, and it goes on from there.
class NavAgent : public Component {
public:
    int AgentType = 0, AreaMask = -1;
    int AvoidancePriority = 50;  // whoever has a lower number doesn't give way to whoever has a higher one
    float Speed = 3.5f, TurnSpeed = 360;
    bool Stopped = false;  // false again goes on to the old destination

    // Finds the way at once. A destination off the mesh becomes the nearest point on it; what can't be reached, the
    // point where the straight way ends. False only when the agent is disabled, inactive or itself off the mesh.
    bool SetDestination(Vector3 destination);
    Vector3 Destination() const { return m_Destination; }
    bool HasPath() const;
    float RemainingDistance() const;  // along the path, to its end; infinite without one
    float Radius() const;
    void Move(Vector3 delta);  // kept on the mesh
    bool CanReach(Vector3 point) const;

protected:
    void OnEnable() override;

private:
    friend class Walkers;

    Walker AsWalker() const;
    void Step(float seconds, std::span<const Walker> others);
    const NavSurface* Surface() const;
    bool Locate() const;      // where the object stands now; false when it is off the mesh
    void Plan() const;        // the way from there
    bool BendsRight() const;  // at the next corner
    Vector3 GoAlong(float length);
    void FindBack();
    void StandAt(const NavSpot& spot, float seconds);

    Vector3 m_Destination;
    Vector3 m_Velocity;  // of the last step
    Vector3 m_Before;    // where it stood before the last step
    Side m_Side;         // while it goes round somebody

    // Both are worked out anew when the object has moved since they were last asked for.
    mutable std::optional<NavSpot> m_Spot;
    mutable Vector3 m_Seen;  // where the object stood then
    mutable int m_Build = 0;
    mutable std::optional<std::vector<Vector3>> m_Way;  // the corners that lie ahead, nearest last
};

}  // namespace Ashvane::Engine
