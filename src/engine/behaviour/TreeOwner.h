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

// Runs a copy of a behaviour tree, one tick a frame. A task may stop or replace the tree or destroy its object; the
// tick then ends.
class TreeOwner : public Component {
public:
    TreeOwner();
    ~TreeOwner() override;

    bool Repeat = false;  // restart when the root has ended; otherwise the tree stops

    TreeAsset* Tree() const;   // may be nullptr
    void SetTree(TreeAsset*);  // stops the old tree; always makes a new copy with initial variables
    void Start();              // does nothing without a tree or while it runs
    void Stop(bool success);
    bool Running() const { return m_Active != nullptr; }

    // Ends a WaitEvent that waits for this event. An event with a handler interrupts the running nodes at once. The
    // handler begins with the next tick; when it has ended, the tree restarts at its root.
    void SendEvent(std::string_view name);
    Blackboard& Variables();  // the variables of this owner's copy of the tree

    unsigned Turn() const { return m_Turn; }  // changes whenever all running nodes were interrupted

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
    std::shared_ptr<Copy> m_Copy;  // shared, so that a running tick keeps its copy when the tree is replaced
    TreeNode* m_Active = nullptr;  // the root, or the root of an event handler; nullptr while the tree is stopped
    unsigned m_Turn = 0;
};

}  // namespace Ashvane::Engine
