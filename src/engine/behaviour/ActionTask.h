#pragma once

#include "engine/behaviour/Agent.h"
#include "engine/behaviour/TreeNode.h"

namespace Ashvane::Engine {

// Base of all action tasks. Derive from ActionTask<Agent>.
class ActionNode : public TreeNode {
public:
    std::string Bind(TreeOwner& owner) override;
    void SetPaused(bool paused) override;

protected:
    virtual std::string Init() { return {}; }  // called once, when an owner gets the tree; returns an error text or ""
    virtual void Execute() {}                  // called when the task begins
    virtual void Update() {}                   // called in every later tick while it runs
    virtual void Stop() {}                     // called when it ends or is interrupted
    virtual void Pause() {}                    // called when the owner is disabled while the task runs ...
    virtual void Resume() {}                   // ... and when it is enabled again

    void End(bool success);  // may be called at any time; ignored when the task isn't running

private:
    void OnBegin() override;
    NodeResult OnTick() override;
    void OnInterrupt() override;
    void Call(void (ActionNode::*step)());

    bool m_Works = false;  // Init returned no error
    bool m_Acting = false;
    bool m_Fresh = false;  // not executed yet
    bool m_Success = false;
};

// A task that runs over several ticks. Agent: the component of the tree's object that it uses, or void.
template <class Agent> class ActionTask : public ActionNode {
public:
    std::string Bind(TreeOwner& owner) override {
        const std::string mistake = m_Agent.Find(owner);
        return mistake.empty() ? ActionNode::Bind(owner) : mistake;
    }

protected:
    Agent* Self() const { return m_Agent.Get(); }

private:
    AgentOf<Agent> m_Agent;
};
template <> class ActionTask<void> : public ActionNode {};

}  // namespace Ashvane::Engine
