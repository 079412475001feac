#pragma once

#include <memory>
#include <vector>

#include "engine/behaviour/ActionTask.h"
#include "engine/behaviour/Bound.h"
#include "engine/behaviour/ConditionTask.h"
#include "engine/data/Json.h"

// The nodes that every tree may use. Files name them without the namespace; their settings are written small.

namespace Ashvane::Engine::Nodes {

class Group : public TreeNode {  // several nodes below it
public:
    std::vector<std::unique_ptr<TreeNode>> Children;

    void ForEachChild(const std::function<void(TreeNode&)>& visit) override;
};

class Sequence : public Group {  // one after the other, until one fails
    void OnBegin() override { m_Next = 0; }
    NodeResult OnTick() override;
    std::size_t m_Next = 0;
};

class Selector : public Group {  // one after the other, until one succeeds
    void OnBegin() override { m_Next = 0; }
    NodeResult OnTick() override;
    std::size_t m_Next = 0;
};

class Parallel : public Group {  // all at once; the first failure ends the others
    void OnBegin() override;
    NodeResult OnTick() override;
    std::vector<bool> m_Done;
};

class Random : public Group {  // one of them, by weight
public:
    std::vector<float> Weights;  // 1 where there is none

private:
    void OnBegin() override;
    NodeResult OnTick() override;
    std::size_t m_Chosen = 0;
};

class Decorator : public TreeNode {  // one node below it
public:
    std::unique_ptr<TreeNode> Child;

    void ForEachChild(const std::function<void(TreeNode&)>& visit) override;

protected:
    NodeResult TickChild();
};

class Repeat : public Decorator {  // whatever comes out of it; each round in a tick of its own
public:
    int Times = 1;  // -1: without end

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

class Succeed : public Decorator {  // also when it fails
    NodeResult OnTick() override;
};

class Once : public Decorator {  // after its first end it succeeds at once; an interrupted visit doesn't count
public:
    void Forget() override { m_Over = false; }

private:
    NodeResult OnTick() override;
    bool m_Over = false;
};

class While : public Decorator {  // tests the condition before every tick, and fails when it no longer holds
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

// A number that a node compares or sets: of a variable that holds an int, a float or a bool, or fixed.
class Number {
public:
    static Number FromJson(const Json& from, Faults& faults);
    Json ToJson() const;
    double Get() const;
    void Set(double value);  // of a variable, in its own type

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
