/*
 * Drives a MachinePlayer from the component's side. Callers change states, weights and parameters
 * directly in the player; the frame's step then advances each layer, shows the combined pose and
 * reports root motion and clip events to the components of the object. Callbacks may disable the
 * animator, play states or replace the machine, so the step checks for this after each layer and
 * between calls. Time stands still for a layer in the frame in which its state was begun by Play
 * or by enabling.
 */
#include "engine/animation/Animator.h"

#include <algorithm>

#include "engine/animation/MachinePlayer.h"
#include "engine/animation/StateMachine.h"
#include "engine/base/Guard.h"
#include "engine/loop/Time.h"
#include "engine/scene/Callbacks.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane::Engine {

Animator::Animator() = default;
Animator::~Animator() = default;

// Compares the player with the authored machine at each call, so a replaced machine takes effect
// at the next access. That drops the old player with its states and parameters, so pointers into
// it must not be kept.
MachinePlayer* Animator::Player() const {
    StateMachine* const machine = Machine.Get();
    if (machine == nullptr) {
        m_Player.reset();
    } else if (m_Player == nullptr || &m_Player->Machine() != machine) {
        m_Player = std::make_shared<MachinePlayer>(Object(), *machine);
    }
    return m_Player.get();
}

// Creates the player now, because it records the authored values of the objects below, which may change later.
void Animator::OnWake() { Player(); }

void Animator::OnEnable() {
    Animated::OnEnable();
    if (MachinePlayer* player = Player()) {
        for (auto& layer : player->Layers()) layer.BegunIn = Time::FrameCount();
    }
}

void Animator::OnDisable() {
    if (Object().ActiveInHierarchy()) return;  // only this component was disabled: the pose stays
    if (MachinePlayer* player = Player()) player->Reset();
}

void Animator::Play(int state, int layer) {
    const StateInfo current = State(layer);
    // A finished state that doesn't loop starts again: at a normalized time of 0.6 the call does
    // nothing, at 1 it restarts the state.
    if (current.Name == state && (current.Loop || current.NormalizedTime < 1)) return;
    Begin(state, layer, 0);
}

void Animator::Play(int state, int layer, float normalizedStart) { Begin(state, layer, normalizedStart); }

void Animator::Begin(int state, int layer, float normalizedStart) {
    // Also false without a machine or for a layer out of range, so the lookups below need no
    // checks of their own.
    if (!HasState(layer, state)) return;
    MachinePlayer::Layer& playing = Player()->Layers()[std::size_t(layer)];
    playing.Player.Begin(Machine->Layers[std::size_t(layer)].Find(state), normalizedStart);
    playing.BegunIn = Time::FrameCount();
}

StateInfo Animator::State(int layer) const {
    if (layer < 0 || layer >= LayerCount()) return {};
    MachinePlayer& player = *Player();
    return player.Layers()[std::size_t(layer)].Player.Info(player.Parameters());
}

bool Animator::HasState(int layer, int state) const {
    // LayerCount is 0 without a machine, which keeps the last part from reading through a null
    // reference.
    return layer >= 0 && layer < LayerCount() && Machine->Layers[std::size_t(layer)].Find(state) >= 0;
}

int Animator::LayerCount() const { return Player() != nullptr ? int(Player()->Layers().size()) : 0; }

float Animator::LayerWeight(int layer) const {
    return layer >= 0 && layer < LayerCount() ? Player()->Layers()[std::size_t(layer)].Weight : 0;
}

void Animator::SetLayerWeight(int layer, float weight) {
    if (layer >= 0 && layer < LayerCount()) Player()->Layers()[std::size_t(layer)].Weight = Clamp01(weight);
}

void Animator::SetSpeed(float speed) { m_Speed = std::max(speed, 0.0f); }

// Parameters of all kinds are held as floats, bools and triggers as 0 or 1. The pointer is valid
// only as long as the current player.
float* Animator::Parameter(int id) const {
    MachinePlayer* const player = Player();
    const int index = player != nullptr ? player->Machine().FindParameter(id) : -1;
    return index >= 0 ? &player->Parameters()[std::size_t(index)] : nullptr;
}

float Animator::GetFloat(int parameter) const {
    const float* const value = Parameter(parameter);
    return value != nullptr ? *value : 0;
}

void Animator::SetFloat(int parameter, float value) {
    if (float* const held = Parameter(parameter)) *held = value;
}

void Animator::SetBool(int parameter, bool value) { SetFloat(parameter, value ? 1.0f : 0.0f); }
void Animator::SetTrigger(int parameter) { SetFloat(parameter, 1); }
void Animator::ResetTrigger(int parameter) { SetFloat(parameter, 0); }

std::vector<ClipInfo> Animator::Clips() const {
    std::vector<ClipInfo> clips;
    const auto add = [&](const std::string& name, float length) {
        if (std::ranges::find(clips, name, &ClipInfo::Name) == clips.end()) clips.push_back({name, length});
    };
    if (!Machine) return clips;
    for (const MachineLayer& layer : Machine->Layers) {
        for (const MachineState& state : layer.States) {
            for (const BlendedClip& clip : state.Clips) add(clip.Clip->Name, clip.Clip->Length);
            // A state made of tracks alone has no clip to name, so it counts as a clip itself.
            if (state.Clips.empty() && !state.Tracks.empty()) add(state.Name, state.Length);
        }
    }
    return clips;
}

// The player owns the behaviours, so the pointers end with it.
std::vector<StateBehaviour*> Animator::AllBehaviours() const {
    std::vector<StateBehaviour*> all;
    if (Player() == nullptr) return all;
    for (const auto& layer : Player()->Layers()) {
        for (const auto& state : layer.Behaviours) {
            for (const auto& behaviour : state) all.push_back(behaviour.get());
        }
    }
    return all;
}

void Animator::Step() {
    if (m_Lent > 0 || Player() == nullptr) return;
    const std::shared_ptr<MachinePlayer> player = m_Player;
    StepRecord record;
    for (int layer = 0; layer < int(player->Layers().size()); layer++) {
        Advance(*player, layer, record);
        // A callback has disabled the animator or replaced its machine.
        if (!ActiveAndEnabled() || m_Player != player) return;
    }
    player->Show(Time::Delta());
    Report(record);
}

void Animator::Advance(MachinePlayer& player, int index, StepRecord& record) {
    MachinePlayer::Layer& layer = player.Layers()[std::size_t(index)];
    // A state begun in this frame is first shown at its very start, not one frame in.
    const float seconds = layer.BegunIn == Time::FrameCount() ? 0 : Time::Delta() * m_Speed;
    // Kept apart from the step's record, so that a layer without weight can still change states
    // while its motion and events are dropped.
    StepRecord own;
    const Departure departure = layer.Player.Advance(seconds, 0, player.Parameters(), own);
    if (departure.To >= 0) MoveOn(player, index, departure, seconds, own);
    if (layer.Weight <= 0) return;  // animators of hidden figures don't move their objects
    record.Forward += own.Forward * layer.Weight;
    std::ranges::move(own.Events, std::back_inserter(record.Events));
}

// Performs one state change. A second one that would be due at once waits for the next step,
// because the result of the inner Advance is ignored.
void Animator::MoveOn(MachinePlayer& player, int index, const Departure& departure, float seconds, StepRecord& record) {
    MachinePlayer::Layer& layer = player.Layers()[std::size_t(index)];
    // The old state's behaviours and info must be read before Begin replaces the current state.
    const auto& leaving = layer.Behaviours[std::size_t(layer.Player.StateIndex())];
    const StateInfo left = layer.Player.Info(player.Parameters());
    // A state that ended by itself has no transition here and leaves the triggers set.
    if (departure.For != nullptr) player.SpendTriggers(*departure.For);
    layer.Player.Begin(departure.To, 0);
    // The new state gets the time left over. When a state ends 0.01 s before the end of a 0.03 s
    // step, the new one advances by 0.01 s and its events count from 0.02 s.
    layer.Player.Advance(departure.Overshoot, seconds - departure.Overshoot, player.Parameters(), record);
    // Begin raises this count, so even a callback that replays the same state is noticed.
    const int change = layer.Player.Changes();
    for (const auto& behaviour : leaving) {
        Guard::Run([&] { behaviour->OnStateExit(*this, left, index); });
    }
    for (const auto& behaviour : layer.Behaviours[std::size_t(departure.To)]) {
        // The exit callback may have played another state or disabled the figure.
        if (layer.Player.Changes() != change || !ActiveAndEnabled()) break;
        Guard::Run([&] { behaviour->OnStateEnter(*this, layer.Player.Info(player.Parameters()), index); });
    }
}

void Animator::Report(StepRecord& record) {
    const auto tell = [this](const auto& call) {
        // Goes by index and reads the size each time, since a callback may add components.
        const auto& components = Object().Components();
        for (std::size_t i = 0; i < components.size() && ActiveAndEnabled(); i++) call(*components[i]);
    };
    if (record.Forward != 0) {
        const Vector3 move = GetTransform().Forward() * record.Forward;
        tell([&](Component& component) { Callbacks::RootMotion(component, move, {}); });
    }
    // Events were collected layer by layer. Sorting puts them in the order of time, and those at
    // the same moment stay in layer order.
    std::ranges::stable_sort(record.Events, {}, &StepRecord::Heard::When);
    for (const StepRecord::Heard& heard : record.Events) {
        tell([&](Component& component) { Callbacks::ClipEvent(component, heard.Event); });
    }
}

}  // namespace Ashvane::Engine
