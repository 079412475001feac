#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace Ashvane::Engine {

class TreeOwner;

enum class NodeResult {
    Running,
    Succeeded,
    Failed,
    Gone,  // the tree was stopped or went to another branch meanwhile: the tick ends
};

// A node of a behaviour tree. It begins with the first tick that reaches it and runs until it ends or is interrupted.
class TreeNode {
public:
    virtual ~TreeNode() = default;

    NodeResult Tick();
    void Interrupt();  // ends this node and all below it that run
    bool Running() const { return m_Running; }

    // For nodes that are checked again and again: `on` before the first check, off after the last. Conditions call
    // Enable and Disable.
    virtual void Watch(bool on) {}

    virtual void ForEachChild(const std::function<void(TreeNode&)>& visit) {}
    void ForEachBelow(const std::function<void(TreeNode&)>& visit);  // visits this node, then all below it

    // Called once, when an owner gets the tree. Returns "" or the reason why the node can't work.
    virtual std::string Bind(TreeOwner& owner);
    virtual void Hear(std::string_view event) {}
    virtual void SetPaused(bool paused) {}
    virtual void Forget() {}  // resets what the node remembers, before a new run of the whole tree

protected:
    virtual void OnBegin() {}
    virtual NodeResult OnTick() = 0;
    virtual void OnInterrupt();  // interrupts all running nodes below

    TreeOwner& Owner() const { return *m_Owner; }

private:
    TreeOwner* m_Owner = nullptr;  // stays valid during ticks of its tree
    bool m_Running = false;
};

}  // namespace Ashvane::Engine
