#pragma once

#include "engine/behaviour/Agent.h"
#include "engine/behaviour/TreeNode.h"

namespace Ashvane::Engine {

// What all action tasks have in common. Write them as ActionTask<Agent>.
class ActionNode : public TreeNode {
public:
    std::string Bind(TreeOwner& owner) override;
    void SetPaused(bool paused) override;

protected:
    virtual std::string Init() { return {}; }  // once, when the tree binds the task; a text is an error
    virtual void Execute() {}                  // the task begins
    virtual void Update() {}                   // in every later tick
    virtual void Stop() {}                     // at its own end and at every interruption
    virtual void Pause() {}                    // the owner is switched off while the task runs ...
    virtual void Resume() {}                   // ... and on again

    void End(bool success);  // also from outside a tick; ignored when the task isn't running

private:
    void OnBegin() override;
    NodeResult OnTick() override;
    void OnInterrupt() override;
    void Call(void (ActionNode::*step)());

    bool m_Works = false;  // it was bound without an error
    bool m_Acting = false;
    bool m_Fresh = false;  // not executed yet
    bool m_Success = false;
};

// Does something that takes time. Agent: the component of the tree's object that it works on, or void.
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
