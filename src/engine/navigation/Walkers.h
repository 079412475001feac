#pragma once

#include <vector>

#include "engine/base/Ref.h"
#include "engine/navigation/Avoidance.h"
#include "engine/navigation/NavAgent.h"

namespace Ashvane::Engine {

// The agents of this world, in the order in which they move: oldest first.
class Walkers {
public:
    void Add(NavAgent& agent);
    void Step(float seconds);

private:
    void Look();

    std::vector<Ref<NavAgent>> m_Agents;
    std::vector<Walker>
        m_Seen;  // where all stand, taken before anybody moves, so that the order gives nobody an advantage
};

}  // namespace Ashvane::Engine
