#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/base/Ref.h"
#include "engine/scene/Component.h"

namespace Ashvane::Engine {

class Blackboard;
class TreeAsset;
class TreeNode;

// Thinks for its object: runs a copy of a behaviour tree, one tick with each frame's callbacks. The tree may be
// stopped, exchanged or lose its object from inside its own tick, which ends there.
class TreeOwner : public Component {
public:
    TreeOwner();
    ~TreeOwner() override;

    bool Repeat = false;  // begin again when the root has ended; otherwise the tree stops then

    TreeAsset* Tree() const;   // may be none
    void SetTree(TreeAsset*);  // stops the old one; always a fresh copy, with variables as they are at first
    void Start();              // nothing without a tree, or while it runs
    void Stop(bool success);
    bool Running() const { return m_Active != nullptr; }

    // Ends the WaitEvent that waits for it. An event with a handler interrupts whatever runs, at once; the handler
    // begins with the next tick, and after its end the tree begins again at its root.
    void SendEvent(std::string_view name);
    Blackboard& Variables();  // the tree's own, kept while it is set

    unsigned Turn() const { return m_Turn; }  // changes whenever everything that ran was interrupted

protected:
    void OnEnable() override;
    void OnFrame() override;
    void OnDisable() override;
    void OnDestroy() override;

private:
    struct Copy;

    void BindAll(TreeNode& node, const std::string& path);
    void GoTo(TreeNode* branch);
    void SetPaused(bool paused);

    Ref<TreeAsset> m_Tree;
    std::shared_ptr<Copy> m_Copy;  // shared with a tick that runs while the tree is exchanged
    TreeNode* m_Active = nullptr;  // the root, or that of an event's handler; none while the tree is stopped
    unsigned m_Turn = 0;
};

}  // namespace Ashvane::Engine
