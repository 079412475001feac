#pragma once

#include <vector>

#include "engine/base/Ref.h"
#include "engine/navigation/Avoidance.h"
#include "engine/navigation/NavAgent.h"

namespace Ashvane::Engine {

// The agents of this world. They move in order of instance id.
class Walkers {
public:
    void Add(NavAgent& agent);
    void Step(float seconds);

private:
    void Look();

    std::vector<Ref<NavAgent>> m_Agents;
    std::vector<Walker> m_Seen;  // state of all agents before any of them moves, so that the order doesn't matter
};

}  // namespace Ashvane::Engine
