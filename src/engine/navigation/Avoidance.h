#pragma once

#include <span>

#include "engine/base/Maths.h"

namespace Ashvane::Engine {

// The state of an agent at the beginning of a step, for the other agents' avoidance.
struct Walker {
    int Id = 0;
    Vector3 Position, Velocity;
    float Radius = 0;
    int Priority = 0;
    bool Walking = false;  // has a path, though it may be waiting for others

    // Agents with a lower priority number go first; of equal ones the standing agents, then the older ones. So of
    // several agents in each other's way, one can always go on.
    bool GivesWayTo(const Walker& other) const;
};

// The side on which an agent passes others.
struct Side {
    bool Left = false;
    bool Stays = false;  // the agent is passing others, so it keeps the side
};

// The direction to walk in, given the wanted one (horizontal, unit length): turns aside for agents that `self` gives
// way to and would collide with within `distance`. Zero when it is better to wait.
Vector3 Steer(const Walker& self, Vector3 direction, float speed, float distance, Side side,
              std::span<const Walker> others);

// The displacement that separates `self` from overlapping agents to which it gives way. A standing agent only moves
// aside for walking ones with a lower priority number.
Vector3 StepAside(const Walker& self, std::span<const Walker> others);

}  // namespace Ashvane::Engine
