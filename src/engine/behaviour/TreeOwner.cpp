/*
 * Runs a private copy of a tree asset, with one branch active at a time: the root or an event
 * handler. Each frame ticks that branch; stopping and handled events go through GoTo, which
 * interrupts it and raises the turn so that a tick in progress can tell. Whatever calls into nodes
 * must expect them to stop or replace the tree.
 */
#include "engine/behaviour/TreeOwner.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>
#include <vector>

#include "engine/base/Log.h"
#include "engine/behaviour/TreeAsset.h"
#include "engine/data/Kinds.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane::Engine {

struct TreeOwner::Copy {
    Blackboard Variables;
    std::unique_ptr<TreeNode> Root;
    std::vector<TreeAsset::Handler> Handlers;
};

TreeOwner::TreeOwner() : m_Copy(std::make_shared<Copy>()) {}
TreeOwner::~TreeOwner() = default;

TreeAsset* TreeOwner::Tree() const { return m_Tree.Get(); }
Blackboard& TreeOwner::Variables() { return m_Copy->Variables; }

void TreeOwner::SetTree(TreeAsset* tree) {
    Stop(false);
    m_Tree = tree;
    m_Copy = std::make_shared<Copy>();
    if (tree == nullptr || tree->Root == nullptr) return;
    // The pair of blackboards has to be in copies before the nodes are copied, because Copy is
    // given copies to relate originals to their counterparts.
    Copies copies;
    copies.Add(tree->Variables, m_Copy->Variables);
    m_Copy->Variables.TakeOver(tree->Variables);
    m_Copy->Root = Kinds<TreeNode>::Copy(*tree->Root, copies);
    for (const TreeAsset::Handler& handler : tree->Handlers) {
        m_Copy->Handlers.push_back({handler.Event, Kinds<TreeNode>::Copy(*handler.Root, copies)});
    }
    for (const auto& [variable, kind] : tree->OwnComponents) {
        // The loop doesn't stop at a match, so of two components of the same kind the later one is
        // kept.
        for (const auto& component : Object().Components()) {
            const auto* const known = Kinds<Component>::Of(*component);
            if (known != nullptr && known->Name == kind) m_Copy->Variables.Set(variable, component.get());
        }
    }
    // Binding comes last, so a node's Init finds the variables and own components already set.
    BindAll(*m_Copy->Root, "root");
    for (const TreeAsset::Handler& handler : m_Copy->Handlers) BindAll(*handler.Root, handler.Event);
}

void TreeOwner::BindAll(TreeNode& node, const std::string& path) {
    if (const std::string mistake = node.Bind(*this); !mistake.empty()) {
        Log::Write(LogLevel::Error,
                   fmt::format("{}: {}, {}: {}", m_Tree->Address, path, Kinds<TreeNode>::Of(node)->Name, mistake));
    }
    // Builds paths for the log from child positions: "root/1/0" is the first child of the root's
    // second child.
    int index = 0;
    node.ForEachChild([&](TreeNode& child) { BindAll(child, fmt::format("{}/{}", path, index++)); });
}

// Only chooses the root; its first tick comes with the next OnFrame. Forget is called here and not
// on a repeat, so a Once that is over stays over while the tree repeats.
void TreeOwner::Start() {
    if (Running() || m_Copy->Root == nullptr) return;
    m_Copy->Root->ForEachBelow([](TreeNode& node) { node.Forget(); });
    for (const auto& handler : m_Copy->Handlers) {
        handler.Root->ForEachBelow([](TreeNode& node) { node.Forget(); });
    }
    m_Active = m_Copy->Root.get();
}

void TreeOwner::Stop(bool) {
    if (Running()) GoTo(nullptr);
}

// Sets the new branch first, since tasks of the old one may change it again while they stop.
void TreeOwner::GoTo(TreeNode* branch) {
    // Keeps the old nodes alive until Interrupt returns, even if a stopping task calls SetTree.
    // The turn changes before the interrupt, so ticks further up the call stack end with Gone.
    // There must be an old branch, which is why callers check Running first.
    const std::shared_ptr<Copy> copy = m_Copy;
    TreeNode* const old = std::exchange(m_Active, branch);
    m_Turn++;
    old->Interrupt();
}

void TreeOwner::SendEvent(std::string_view name) {
    if (!Running()) return;
    const auto handler = std::ranges::find(m_Copy->Handlers, name, &TreeAsset::Handler::Event);
    // The first handler with this name is used. If it is already active, it is interrupted and
    // begins anew with the next tick.
    if (handler != m_Copy->Handlers.end()) {
        GoTo(handler->Root.get());
    } else {
        m_Active->ForEachBelow([&](TreeNode& node) { node.Hear(name); });
    }
}

void TreeOwner::OnFrame() {
    if (!Running()) return;
    const std::shared_ptr<Copy> copy = m_Copy;
    const NodeResult result = m_Active->Tick();
    // After Gone, m_Active already holds what GoTo or a later Start chose and must not be
    // overwritten.
    if (result == NodeResult::Running || result == NodeResult::Gone) return;
    // A finished handler leads back to the root even without Repeat; a finished root does so only
    // with Repeat.
    const bool wasHandler = m_Active != copy->Root.get();
    m_Active = wasHandler || Repeat ? copy->Root.get() : nullptr;
}

void TreeOwner::OnEnable() { SetPaused(false); }
void TreeOwner::OnDisable() { SetPaused(true); }
void TreeOwner::OnDestroy() { Stop(false); }

void TreeOwner::SetPaused(bool paused) {
    if (Running()) m_Active->ForEachBelow([paused](TreeNode& node) { node.SetPaused(paused); });
}

}  // namespace Ashvane::Engine
