#pragma once

#include "engine/behaviour/Agent.h"
#include "engine/behaviour/TreeNode.h"

namespace Ashvane::Engine {

// Base of all condition tasks. Derive from ConditionTask<Agent>.
class ConditionNode : public TreeNode {
public:
    void Watch(bool on) override;

protected:
    virtual void Enable() {}   // called before the first check ...
    virtual void Disable() {}  // ... and after the last
    virtual bool Check() = 0;

private:
    NodeResult OnTick() override;

    bool m_Watched = false;
};

// Succeeds when Check returns true. Agent: the component of the tree's object that it uses, or void.
template <class Agent> class ConditionTask : public ConditionNode {
public:
    std::string Bind(TreeOwner& owner) override {
        TreeNode::Bind(owner);
        return m_Agent.Find(owner);
    }

protected:
    Agent* Self() const { return m_Agent.Get(); }

private:
    AgentOf<Agent> m_Agent;
};
template <> class ConditionTask<void> : public ConditionNode {};

}  // namespace Ashvane::Engine
