/*
 * Plays a list of animator states by name and logs their course. The state at the start counts as
 * the resting state, and each return to it starts a pause before the next one. A state that never
 * leads back there holds up the rest of the list.
 */
#include "samples/Rehearsal.h"

#include <fmt/format.h>

#include "engine/animation/Animator.h"
#include "engine/animation/StateMachine.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/loop/Time.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane {

using namespace Engine;

namespace {

void Print(const Animator& animator, std::string_view what, const StateInfo& state) {
    Log::Tell(fmt::format("{} {} {} at {:.2f} s", animator.Object().Name, what, animator.Machine->StateName(state.Name),
                          Time::Now()));
}

}  // namespace

void Rehearsal::OnStart() {
    m_Entry = Object().Get<Animator>()->State().Name;
    PlayNext();
}

void Rehearsal::OnFrame() {
    const bool resting = Object().Get<Animator>()->State().Name == m_Entry;
    // Starts over whenever another state is active, so the rest must be unbroken: at 0.25 seconds
    // a frame, a pause of 0.5 takes two frames.
    m_Rested = resting ? m_Rested + Time::Delta() : 0;
    if (m_Rested >= Pause) PlayNext();
}

void Rehearsal::PlayNext() {
    // After the last state nothing more is played, though OnFrame keeps asking.
    if (m_Next == States.size()) return;
    const std::string& state = States[m_Next++];
    Log::Tell(fmt::format("{} plays {} at {:.2f} s", Object().Name, state, Time::Now()));
    Object().Get<Animator>()->Play(NameHash(state));
}

void StatePrinter::OnStateEnter(Animator& animator, const StateInfo& state, int) { Print(animator, "enters", state); }
void StatePrinter::OnStateExit(Animator& animator, const StateInfo& state, int) { Print(animator, "leaves", state); }

}  // namespace Ashvane
