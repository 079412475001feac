/*
 * Looks up the component that a task works on when its tree is bound, and keeps a Ref to it for
 * the task's later calls.
 */
#pragma once

#include <string>
#include <typeinfo>

#include "engine/base/Error.h"
#include "engine/base/Ref.h"
#include "engine/behaviour/TreeOwner.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane::Engine {

// Finds the component that a task uses.
template <class Agent> class AgentOf {
public:
    std::string Find(TreeOwner& owner) {
        m_Agent = owner.Object().Get<Agent>();
        // An empty text means success.
        return m_Agent ? "" : "its object has no " + ReadableName(typeid(Agent).name());
    }
    Agent* Get() const { return m_Agent.Get(); }

private:
    Ref<Agent> m_Agent;
};

}  // namespace Ashvane::Engine
