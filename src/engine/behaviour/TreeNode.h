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
    Gone,  // the tree was stopped or turned elsewhere meanwhile: nothing of this tick counts any more
};

// One step, choice or task of a behaviour tree. A node begins with the first tick that reaches it and runs until it
// ends itself or is interrupted.
class TreeNode {
public:
    virtual ~TreeNode() = default;

    NodeResult Tick();
    void Interrupt();  // ends it and everything below, if it runs
    bool Running() const { return m_Running; }

    // Conditions that are asked again and again listen in between.
    virtual void Watch(bool on) {}

    virtual void ForEachChild(const std::function<void(TreeNode&)>& visit) {}
    void ForEachBelow(const std::function<void(TreeNode&)>& visit);  // itself first

    // Once, when the tree comes to its owner. A text says why the node can never work.
    virtual std::string Bind(TreeOwner& owner);
    virtual void Hear(std::string_view event) {}
    virtual void SetPaused(bool paused) {}
    virtual void Forget() {}  // before a new run of the whole tree

protected:
    virtual void OnBegin() {}
    virtual NodeResult OnTick() = 0;
    virtual void OnInterrupt();  // everything below that runs ends

    TreeOwner& Owner() const { return *m_Owner; }

private:
    TreeOwner* m_Owner = nullptr;  // outlives its tree's ticks
    bool m_Running = false;
};

}  // namespace Ashvane::Engine
