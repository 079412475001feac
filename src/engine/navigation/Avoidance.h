#pragma once

#include <span>

#include "engine/base/Maths.h"

namespace Ashvane::Engine {

// An agent as the others see it at the beginning of a step.
struct Walker {
    int Id = 0;
    Vector3 Position, Velocity;
    float Radius = 0;
    int Priority = 0;
    bool Walking = false;  // has somewhere to go, though it may be waiting

    // A lower priority number goes first; among equals who stands, then the older one. So of several in each other's
    // way there is always one that goes on.
    bool GivesWayTo(const Walker& other) const;
};

// On which side somebody passes those in his way.
struct Side {
    bool Left = false;
    bool Stays = false;  // he is at it; else he may choose the other one
};

// Which way somebody goes who wants to go along a level unit direction: around those that he gives way to, when they
// would meet before he is there. Zero when it's better to wait.
Vector3 Steer(const Walker& self, Vector3 direction, float speed, float distance, Side side,
              std::span<const Walker> others);

// How far somebody has to go aside so that he stands in nobody to whom he gives way. Who stands is only moved by those
// of a lower priority number that walk.
Vector3 StepAside(const Walker& self, std::span<const Walker> others);

}  // namespace Ashvane::Engine
