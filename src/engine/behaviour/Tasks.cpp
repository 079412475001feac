// The parts of tasks that don't depend on the agent.
#include <utility>

#include "engine/base/Guard.h"
#include "engine/behaviour/ActionTask.h"
#include "engine/behaviour/ConditionTask.h"

namespace Ashvane::Engine {

// A node whose Init gives a reason stays in the tree but fails on each tick, without Execute ever
// being called.
std::string ActionNode::Bind(TreeOwner& owner) {
    TreeNode::Bind(owner);
    std::string mistake = Init();
    m_Works = mistake.empty();
    return mistake;
}

void ActionNode::OnBegin() { m_Acting = m_Fresh = m_Works; }

NodeResult ActionNode::OnTick() {
    if (!m_Works) return NodeResult::Failed;
    // Clears m_Fresh before the call, so Execute runs on the first tick of a run and Update on the
    // later ones.
    if (m_Acting) Call(std::exchange(m_Fresh, false) ? &ActionNode::Execute : &ActionNode::Update);
    // The step may have called End, so m_Acting is read again; a task that ends in Execute gives
    // its result in the same tick.
    if (m_Acting) return NodeResult::Running;
    return m_Success ? NodeResult::Succeeded : NodeResult::Failed;
}

// A task that throws has failed; otherwise it would block its tree for ever.
void ActionNode::Call(void (ActionNode::*step)()) {
    try {
        (this->*step)();
    } catch (...) {
        Guard::Report(std::current_exception());
        End(false);
    }
}

void ActionNode::End(bool success) {
    // Clearing m_Acting first lets Stop run once per run: a second End, or one made from within
    // Stop, returns here and keeps the first result.
    if (!std::exchange(m_Acting, false)) return;
    m_Success = success;
    Guard::Run([this] { Stop(); });
}

void ActionNode::OnInterrupt() {
    if (std::exchange(m_Acting, false)) Guard::Run([this] { Stop(); });
}

void ActionNode::SetPaused(bool paused) {
    if (m_Acting) Guard::Run([&] { paused ? Pause() : Resume(); });
}

void ConditionNode::Watch(bool on) {
    if (std::exchange(m_Watched, on) == on) return;
    on ? Enable() : Disable();
}

NodeResult ConditionNode::OnTick() {
    // A parent that polls has already switched the watch on; otherwise it is on for this one check
    // only.
    const bool alone = !m_Watched;
    if (alone) Watch(true);
    const bool holds = Check();
    if (alone) Watch(false);
    return holds ? NodeResult::Succeeded : NodeResult::Failed;
}

}  // namespace Ashvane::Engine
