/*
 * Drives the life of a single node: the first tick begins it, later ticks continue it, and a
 * result or an interrupt ends it.
 */
#include "engine/behaviour/TreeNode.h"

#include "engine/behaviour/TreeOwner.h"

namespace Ashvane::Engine {

NodeResult TreeNode::Tick() {
    const unsigned turn = m_Owner->Turn();
    if (!m_Running) {
        m_Running = true;
        OnBegin();
    }
    const NodeResult result = OnTick();
    // A changed turn means that the branch was interrupted during OnTick. m_Running is left alone
    // then, and each parent's Tick returns Gone in the same way.
    if (m_Owner->Turn() != turn) return NodeResult::Gone;
    if (result != NodeResult::Running) m_Running = false;
    return result;
}

void TreeNode::Interrupt() {
    if (!m_Running) return;
    m_Running = false;
    OnInterrupt();
}

void TreeNode::OnInterrupt() {
    ForEachChild([](TreeNode& child) { child.Interrupt(); });
}

void TreeNode::ForEachBelow(const std::function<void(TreeNode&)>& visit) {
    visit(*this);
    ForEachChild([&](TreeNode& child) { child.ForEachBelow(visit); });
}

std::string TreeNode::Bind(TreeOwner& owner) {
    m_Owner = &owner;
    return {};
}

}  // namespace Ashvane::Engine
