#pragma once

#include "engine/behaviour/Agent.h"
#include "engine/behaviour/TreeNode.h"

namespace Ashvane::Engine {

// What all condition tasks have in common. Write them as ConditionTask<Agent>.
class ConditionNode : public TreeNode {
public:
    void Watch(bool on) override;

protected:
    virtual void Enable() {}   // before the first check ...
    virtual void Disable() {}  // ... and after the last
    virtual bool Check() = 0;

private:
    NodeResult OnTick() override;

    bool m_Watched = false;
};

// Succeeds when it holds. Agent: the component of the tree's object that it is about, or void.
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
