#pragma once

#include <optional>
#include <span>
#include <vector>

#include "engine/navigation/Avoidance.h"
#include "engine/navigation/Fwd.h"
#include "engine/navigation/NavSpot.h"
#include "engine/scene/Component.h"

namespace Ashvane::Engine {

// Walks to a destination over the navigation mesh at constant speed and turns toward its movement. After other code has
// moved the object, the agent goes on from the new position.
class NavAgent : public Component {
public:
    int AgentType = 0, AreaMask = -1;
    int AvoidancePriority = 50;  // agents don't give way to others with a higher number
    float Speed = 3.5f, TurnSpeed = 360;
    bool Stopped = false;  // pauses the walk; the destination is kept

    // Finds the path at once. A destination off the mesh is replaced by the nearest point on it, an unreachable one by
    // the point where the straight way ends. False only when the agent is disabled, inactive or itself off the mesh.
    bool SetDestination(Vector3 destination);
    Vector3 Destination() const { return m_Destination; }
    bool HasPath() const;
    float RemainingDistance() const;  // along the path; infinite without one
    float Radius() const;
    void Move(Vector3 delta);  // moves it on the mesh, sliding along its edges
    bool CanReach(Vector3 point) const;

protected:
    void OnEnable() override;

private:
    friend class Walkers;

    Walker AsWalker() const;
    void Step(float seconds, std::span<const Walker> others);
    const NavSurface* Surface() const;
    bool Locate() const;      // updates m_Spot from the object's position; false when it is off the mesh
    void Plan() const;        // finds the path from m_Spot to the destination
    bool BendsRight() const;  // whether the path bends right at the next corner
    Vector3 GoAlong(float length);
    void FindBack();
    void StandAt(const NavSpot& spot, float seconds);

    Vector3 m_Destination;
    Vector3 m_Velocity;  // velocity of the last step
    Vector3 m_Before;    // position before the last step
    Side m_Side;         // the side on which it passes others

    // m_Spot and m_Way are updated by the next getter after other code has moved the object.
    mutable std::optional<NavSpot> m_Spot;
    mutable Vector3 m_Seen;  // the object's position at the last update
    mutable int m_Build = 0;
    mutable std::optional<std::vector<Vector3>> m_Way;  // remaining corners of the path, the nearest last
};

}  // namespace Ashvane::Engine
