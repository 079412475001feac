/*
 * Runs the built-in nodes of a behaviour tree. Groups and decorators tick their children and turn
 * the results into their own, while Wait, Set and Compare are leaves that do the work. A node that
 * returns Running keeps its place in members such as m_Next or m_Rounds and goes on from there in
 * the next tick. Number gives the leaves one numeric view of constants and of int, float and bool
 * variables.
 */
#include "engine/behaviour/Nodes.h"

#include <algorithm>
#include <utility>

#include "engine/base/Random.h"
#include "engine/behaviour/BoundForm.h"
#include "engine/loop/Time.h"

namespace Ashvane::Engine::Nodes {

void Group::ForEachChild(const std::function<void(TreeNode&)>& visit) {
    for (const auto& child : Children) visit(*child);
}

NodeResult Sequence::OnTick() {
    for (; m_Next < Children.size(); m_Next++) {
        const NodeResult result = Children[m_Next]->Tick();
        // Returns before m_Next moves on, so a running child is ticked again next time and
        // finished ones aren't. Without children the sequence succeeds.
        if (result != NodeResult::Succeeded) return result;
    }
    return NodeResult::Succeeded;
}

NodeResult Selector::OnTick() {
    for (; m_Next < Children.size(); m_Next++) {
        const NodeResult result = Children[m_Next]->Tick();
        // The mirror image of Sequence: the first child that doesn't fail decides, and without
        // children the selector fails.
        if (result != NodeResult::Failed) return result;
    }
    return NodeResult::Failed;
}

void Parallel::OnBegin() { m_Done.assign(Children.size(), false); }

NodeResult Parallel::OnTick() {
    for (std::size_t i = 0; i < Children.size(); i++) {
        // A child that has succeeded must not be ticked again, as that would start it anew while
        // the others still run.
        if (m_Done[i]) continue;
        const NodeResult result = Children[i]->Tick();
        if (result == NodeResult::Gone) return result;
        if (result == NodeResult::Failed) {
            // One failure ends the whole group, so the children still running have to be stopped
            // first.
            OnInterrupt();
            return result;
        }
        m_Done[i] = result == NodeResult::Succeeded;
    }
    return std::ranges::all_of(m_Done, std::identity()) ? NodeResult::Succeeded : NodeResult::Running;
}

void Random::OnBegin() {
    const auto weightOf = [this](std::size_t i) { return i < Weights.size() ? Weights[i] : 1; };
    float all = 0;
    for (std::size_t i = 0; i < Children.size(); i++) all += weightOf(i);
    float left = Children.size() > 1 ? Engine::Random::Float(0, all) : 0;
    // Walks along the weights until the drawn number falls within one. Weights 2, 1, 1 and a draw
    // of 2.5: 2.5 - 2 = 0.5, which is less than 1, so the second child is chosen. The last child
    // is taken without a test, so rounding can't lead past the end.
    for (m_Chosen = 0; m_Chosen + 1 < Children.size() && left >= weightOf(m_Chosen); m_Chosen++) {
        left -= weightOf(m_Chosen);
    }
}

NodeResult Random::OnTick() { return Children.empty() ? NodeResult::Failed : Children[m_Chosen]->Tick(); }

void Decorator::ForEachChild(const std::function<void(TreeNode&)>& visit) {
    if (Child != nullptr) visit(*Child);
}

NodeResult Decorator::TickChild() { return Child != nullptr ? Child->Tick() : NodeResult::Failed; }

NodeResult Repeat::OnTick() {
    // With Times 0 the child is never ticked.
    if (m_Rounds == Times) return NodeResult::Succeeded;
    const NodeResult result = TickChild();
    if (result == NodeResult::Running || result == NodeResult::Gone) return result;
    // Failed rounds count too. At most one round ends per tick: with Times 3 and a child that
    // finishes at once, the results are Running, Running, Succeeded.
    m_Rounds++;
    return m_Rounds == Times ? NodeResult::Succeeded : NodeResult::Running;
}

NodeResult Invert::OnTick() {
    const NodeResult result = TickChild();
    if (result == NodeResult::Succeeded) return NodeResult::Failed;
    return result == NodeResult::Failed ? NodeResult::Succeeded : result;
}

// Passes the call on, so that a condition below an Invert is also enabled and disabled by a While.
void Invert::Watch(bool on) {
    if (Child != nullptr) Child->Watch(on);
}

NodeResult Succeed::OnTick() {
    const NodeResult result = TickChild();
    return result == NodeResult::Failed ? NodeResult::Succeeded : result;
}

NodeResult Once::OnTick() {
    if (m_Over) return NodeResult::Succeeded;
    const NodeResult result = TickChild();
    // The first tick that finishes still returns the child's own result; later ones succeed
    // without ticking it, even after a failure.
    m_Over = result == NodeResult::Succeeded || result == NodeResult::Failed;
    return result;
}

void While::ForEachChild(const std::function<void(TreeNode&)>& visit) {
    if (Condition != nullptr) visit(*Condition);
    Decorator::ForEachChild(visit);
}

void While::OnBegin() {
    if (Condition != nullptr) Condition->Watch(true);
}

NodeResult While::OnTick() {
    // The condition is ticked before the child every time, so a child that is running is stopped
    // as soon as the condition fails.
    NodeResult result = Condition != nullptr ? Condition->Tick() : NodeResult::Failed;
    if (result == NodeResult::Succeeded) result = TickChild();
    if (result == NodeResult::Running || result == NodeResult::Gone) return result;
    // Ends the watch that OnBegin started and stops the child, whichever of the two gave the
    // result.
    OnInterrupt();
    return result;
}

void While::OnInterrupt() {
    if (Condition != nullptr) Condition->Watch(false);
    Decorator::OnInterrupt();
}

void Wait::Execute() {
    // Read once, so a later change of the variable doesn't alter a wait that has begun.
    m_Left = Seconds.Get();
    if (m_Left <= 0) End(true);
}

void Wait::Update() {
    m_Left -= Time::Delta();
    // Subtracting float deltas can leave a tiny rest instead of zero, which would cost another
    // tick.
    if (m_Left <= 1e-5f) End(true);
}

Number Number::FromJson(const Json& from, Faults& faults) {
    Number number;
    if (from.IsText() && from.ValueText().starts_with('$')) {
        const auto fits = [](const Blackboard& variables, std::string_view name) {
            return variables.Holds<int>(name) || variables.Holds<float>(name) || variables.Holds<bool>(name);
        };
        number.m_Variables = FindVariable(from, fits, faults);
        // The name is kept even when the variable wasn't found, so ToJson still writes what was
        // authored.
        number.m_Name = from.ValueText().substr(1);
    } else if (from.IsBool()) {
        number.m_Fixed = from.Truth() ? 1 : 0;
    } else {
        Engine::Read(from, number.m_Fixed, faults);
    }
    return number;
}

Json Number::ToJson() const { return m_Name.empty() ? Json(m_Fixed) : Json("$" + m_Name); }

double Number::Get() const {
    const Blackboard* const variables = m_Variables.Get();
    // A constant has no variables.
    if (variables == nullptr) return m_Fixed;
    if (variables->Holds<int>(m_Name)) return variables->Get<int>(m_Name);
    if (variables->Holds<bool>(m_Name)) return variables->Get<bool>(m_Name) ? 1 : 0;
    return double(variables->Get<float>(m_Name));
}

// Keeps the type of the variable, because readers that ask for another type would get 0. An int
// variable drops the fraction: 2.7 is stored as 2. A constant stays as it is.
void Number::Set(double value) {
    Blackboard* const variables = m_Variables.Get();
    if (variables == nullptr) return;
    if (variables->Holds<int>(m_Name)) {
        variables->Set(m_Name, int(value));
    } else if (variables->Holds<bool>(m_Name)) {
        variables->Set(m_Name, value != 0);
    } else {
        variables->Set(m_Name, float(value));
    }
}

void Set::Execute() {
    Variable.Set(Value.Get());
    End(true);
}

bool Compare::Check() {
    // Both sides are compared as doubles, so an int variable can be tested against a fraction, and
    // true equals 1. Equality is exact, without tolerance.
    const double left = Left.Get(), right = Right.Get();
    switch (Is) {
        case Comparison::Less:
            return left < right;
        case Comparison::LessOrEqual:
            return left <= right;
        case Comparison::Equal:
            return left == right;
        case Comparison::NotEqual:
            return left != right;
        case Comparison::GreaterOrEqual:
            return left >= right;
        case Comparison::Greater:
            return left > right;
    }
    return false;
}

}  // namespace Ashvane::Engine::Nodes
