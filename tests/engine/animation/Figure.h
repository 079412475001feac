/*
 * Builds an animated object from a state machine written as JSON and collects what its animator
 * reports. A test derives from the fixture, calls Make first, then lets time pass through Now and
 * looks at Self, Tip and Notes. State changes reach the witness through the behaviour Telling,
 * clip events reach it directly, and both end up in the one list Heard, so a test can check their
 * order.
 */
#pragma once

#include <fmt/format.h>
#include <gmock/gmock.h>

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/animation/Animator.h"
#include "engine/animation/StateMachine.h"
#include "engine/app/World.h"
#include "engine/assets/JointObjects.h"
#include "engine/base/Text.h"
#include "engine/data/Kinds.h"
#include "engine/scene/Objects.h"

namespace Ashvane::Engine {

// Notes what an animator reports to its object.
class Witness : public Component {
public:
    std::vector<std::string> Heard;
    Vector3 Moved;
    std::function<void(const std::string& report)> Answer;  // called within each report

    void Hear(std::string report) {
        Heard.push_back(report);
        // Called after the report is stored, so the callback finds it as the last entry of Heard.
        if (Answer) Answer(report);
    }

protected:
    void OnRootMotion(Vector3 move, Quaternion) override { Moved += move; }
    void OnClipEvent(std::string_view name) override { Hear(std::string(name)); }
};

// Notes the reported state and the state that the animator is in at that time.
class Telling : public StateBehaviour {
    static void Tell(Animator& animator, const char* what, const StateInfo& state, int layer) {
        const StateMachine& machine = *animator.Machine;
        // The witness is looked up at each report, so the object must have one before the
        // animator's first report. Make adds it before the first frame.
        animator.Object().Get<Witness>()->Hear(fmt::format("{} {}, now {}", what, machine.StateName(state.Name),
                                                           machine.StateName(animator.State(layer).Name)));
    }
    void OnStateEnter(Animator& animator, const StateInfo& state, int layer) override {
        Tell(animator, "enter", state, layer);
    }
    void OnStateExit(Animator& animator, const StateInfo& state, int layer) override {
        Tell(animator, "exit", state, layer);
    }
};

// A world with one animated object, "Figure", and a child "Tip".
class FigureTest : public testing::Test {
protected:
    void Make(const std::string& machine, Model* model = nullptr) {
        // Registered before the machine is read, so that its JSON can name the behaviour. The
        // kinds outlast a single test, hence the look whether it is already there.
        if (Kinds<StateBehaviour>::Find("Telling") == nullptr) Kinds<StateBehaviour>::Add<Telling>("Telling");
        m_Machine = std::make_unique<StateMachine>();
        Faults faults;
        m_Machine->Name = "Machine";
        m_Machine->Figure = model;
        m_Machine->Read(Json::Parse(machine, "machine", faults), faults);
        // A fault in the JSON leaves Make here, with Figure, Tip, Self and Notes still null.
        ASSERT_EQ(faults.Text(), "");
        Figure = &CreateObject("Figure");
        Tip = &CreateObject("Tip").GetTransform();
        Tip->SetParent(&Figure->GetTransform());
        // Set after the parent, so that these numbers are relative to Figure.
        Tip->SetLocalPosition({7, 2, 0});
        if (model != nullptr) AddJoints(*model, *Figure);
        Self = &Figure->Add<Animator>();
        Self->Machine = m_Machine.get();
        Notes = &Figure->Add<Witness>();
        // Whatever is reported in this first frame is already in Heard when the test goes on.
        Now.Frame();
    }
    float Time(int layer = 0) const { return Self->State(layer).NormalizedTime; }
    bool In(const char* state, int layer = 0) const { return Self->State(layer).Name == NameHash(state); }

    World Now;
    SceneObject* Figure = nullptr;
    Transform* Tip = nullptr;
    Animator* Self = nullptr;
    Witness* Notes = nullptr;

private:
    std::unique_ptr<StateMachine> m_Machine;
};

}  // namespace Ashvane::Engine
