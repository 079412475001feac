/*
 * Plays a single clip by wrapping it in a small state machine, so that it shares the player code
 * of full animators. Play starts the clip's state, and each step advances and shows it until it
 * ends or is stopped.
 */
#include "engine/animation/ClipPlayer.h"

#include "engine/animation/MachinePlayer.h"
#include "engine/animation/StateMachine.h"
#include "engine/loop/Time.h"

namespace Ashvane::Engine {

SingleClip SingleClip::FromJson(const Json& state, Faults& faults) {
    SingleClip clip;
    // A bare name such as "wave" becomes an object with that name as its "clip".
    clip.m_State = state.IsText() ? Json::Object({{"clip", state}}) : state;
    if (!state.IsNull()) clip.m_Machine = StateMachine::OfOneClip(clip.m_State, faults);
    return clip;
}

ClipPlayer::ClipPlayer() = default;
ClipPlayer::~ClipPlayer() = default;

float ClipPlayer::Length() const { return Clip.Machine() != nullptr ? Clip.Machine()->Layers[0].States[1].Length : 0; }

void ClipPlayer::Play() {
    if (Clip.Machine() == nullptr) return;
    if (m_Player == nullptr || &m_Player->Machine() != Clip.Machine()) {
        m_Player = std::make_unique<MachinePlayer>(Object(), *Clip.Machine());
    }
    MachinePlayer::Layer& layer = m_Player->Layers()[0];
    // The clip is state 1 of the only layer used; Length reads the same one.
    layer.Player.Begin(1, 0);
    layer.BegunIn = Time::FrameCount();
    m_Playing = true;
}

void ClipPlayer::Stop() { m_Playing = false; }

void ClipPlayer::OnDisable() { Stop(); }

void ClipPlayer::Step() {
    if (!m_Playing) return;
    MachinePlayer::Layer& layer = m_Player->Layers()[0];
    StepRecord record;
    const float seconds = layer.BegunIn == Time::FrameCount() ? 0 : Time::Delta();
    layer.Player.Advance(seconds, 0, m_Player->Parameters(), record);
    m_Player->Show(seconds);
    const StateInfo state = layer.Player.Info(m_Player->Parameters());
    // Checked after Show, so the clip's last pose still reaches the objects.
    if (!state.Loop && state.NormalizedTime >= 1) Stop();
}

}  // namespace Ashvane::Engine
