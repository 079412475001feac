#pragma once

#include <optional>

#include "engine/base/Maths.h"
#include "engine/navigation/Fwd.h"

namespace Ashvane {

class AIUtility {
public:
    // A random point of the navigation mesh near a point on the ground (x, z): in a triangle whose corners the agent
    // can reach and whose squared distances don't exceed the radius. Empty when there is no such triangle. Expensive:
    // it plans a path to each corner in range.
    static std::optional<Engine::Vector3> GetNavMeshRandomPos(const Engine::NavAgent& agent, Engine::Vector2 position,
                                                              float radius);
};

}  // namespace Ashvane
