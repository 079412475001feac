#pragma once

#include <memory>
#include <vector>

#include "engine/behaviour/ActionTask.h"
#include "engine/behaviour/Bound.h"
#include "engine/behaviour/ConditionTask.h"
#include "engine/data/Json.h"

// The built-in nodes. Files name them without the namespace and their settings in lower case.

namespace Ashvane::Engine::Nodes {

class Group : public TreeNode {  // has several child nodes
public:
    std::vector<std::unique_ptr<TreeNode>> Children;

    void ForEachChild(const std::function<void(TreeNode&)>& visit) override;
};

class Sequence : public Group {  // runs its nodes in order until one fails
    void OnBegin() override { m_Next = 0; }
    NodeResult OnTick() override;
    std::size_t m_Next = 0;
};

class Selector : public Group {  // runs its nodes in order until one succeeds
    void OnBegin() override { m_Next = 0; }
    NodeResult OnTick() override;
    std::size_t m_Next = 0;
};

class Parallel : public Group {  // runs all nodes at once; the first failure interrupts the others
    void OnBegin() override;
    NodeResult OnTick() override;
    std::vector<bool> m_Done;
};

class Random : public Group {  // runs one node, chosen by weight
public:
    std::vector<float> Weights;  // a missing weight is 1

private:
    void OnBegin() override;
    NodeResult OnTick() override;
    std::size_t m_Chosen = 0;
};

class Decorator : public TreeNode {  // has one child node
public:
    std::unique_ptr<TreeNode> Child;

    void ForEachChild(const std::function<void(TreeNode&)>& visit) override;

protected:
    NodeResult TickChild();
};

class Repeat : public Decorator {  // ignores failures; starts at most one round a tick
public:
    int Times = 1;  // -1: endless

private:
    void OnBegin() override { m_Rounds = 0; }
    NodeResult OnTick() override;
    int m_Rounds = 0;
};

class Invert : public Decorator {
public:
    void Watch(bool on) override;

private:
    NodeResult OnTick() override;
};

class Succeed : public Decorator {  // succeeds even when its node fails
    NodeResult OnTick() override;
};

class Once : public Decorator {  // runs its node until it has ended once, then always succeeds at once
public:
    void Forget() override { m_Over = false; }

private:
    NodeResult OnTick() override;
    bool m_Over = false;
};

class While : public Decorator {  // checks the condition before every tick and fails when it no longer holds
public:
    std::unique_ptr<TreeNode> Condition;

    void ForEachChild(const std::function<void(TreeNode&)>& visit) override;

private:
    void OnBegin() override;
    NodeResult OnTick() override;
    void OnInterrupt() override;
};

class Wait : public ActionTask<void> {
public:
    Bound<float> Seconds;  // game time

private:
    void Execute() override;
    void Update() override;
    float m_Left = 0;
};

class WaitEvent : public TreeNode {
public:
    std::string Event;

    void Hear(std::string_view event) override { m_Heard |= Running() && event == Event; }

private:
    void OnBegin() override { m_Heard = false; }
    NodeResult OnTick() override { return m_Heard ? NodeResult::Succeeded : NodeResult::Running; }
    bool m_Heard = false;
};

// A number that a node compares or sets: a constant, or a variable of type int, float or bool.
class Number {
public:
    static Number FromJson(const Json& from, Faults& faults);
    Json ToJson() const;
    double Get() const;
    void Set(double value);  // sets the variable, converted to its type

private:
    DESCRIBED(Number);
    Ref<Blackboard> m_Variables;
    std::string m_Name;
    double m_Fixed = 0;
};

class Set : public ActionTask<void> {
public:
    Number Variable, Value;

private:
    void Execute() override;
};

enum class Comparison { Less, LessOrEqual, Equal, NotEqual, GreaterOrEqual, Greater };  // authored as "<", "<=", ...

class Compare : public ConditionTask<void> {
public:
    Number Left, Right;
    Comparison Is = Comparison::Equal;

private:
    bool Check() override;
};

}  // namespace Ashvane::Engine::Nodes
