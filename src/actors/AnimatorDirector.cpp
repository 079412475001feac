/*
 * Starts animator states and tells listeners of their begin and end. A change reaches them on two
 * paths: `Play` reports it at once, and the state machine's callbacks report the changes that it
 * makes itself. `m_CurrentState` joins the two, as the callbacks compare against it to drop what
 * `Play` has already told. The animator's speed is the speed of the state, multiplied by a curve
 * while `ChangeSpeed` runs.
 */
#include "actors/AnimatorDirector.h"

#include <algorithm>
#include <utility>

#include "actors/AnimationDefinition.h"
#include "core/time/Task.h"
#include "engine/animation/Animator.h"
#include "engine/loop/Time.h"

namespace Ashvane {

using AnimationDefinition::Layer;
using AnimationDefinition::State;

AnimatorDirector::AnimatorDirector(Engine::Animator& animator) : m_Animator(&animator) {}

void AnimatorDirector::Play(int state, float speed, int layer, float normalizedTimeOffset) {
    if (layer < 0) layer = FindLayer(state);
    if (layer < 0 || !m_Animator->HasState(layer, state)) return;
    const int left = m_Animator->State(layer).Name;
    // The end is reported while the animator is still in the old state, and the begin only after
    // the new one is recorded, so that the callback for it finds it in `m_CurrentState`.
    Leave(layer);
    // A listener has begun another state, which ends here, too.
    if (m_Animator->State(layer).Name != left) Leave(layer);
    m_Animator->Play(state, layer, normalizedTimeOffset);
    m_CurrentState[layer] = state;
    Enter(state);
    // Marks the state so that `Exit` resets the speed. A state played at 1.5 leaves the animator
    // at 1 when it ends.
    if (!Engine::Approximately(speed, 1)) m_SpeedStates.push_back(state);
    m_Animator->SetSpeed(m_StateSpeed = speed);
}

// A listener that plays another state in its turn doesn't end this state a second time.
void AnimatorDirector::Leave(int layer) {
    const int state = m_Animator->State(layer).Name;
    if (m_Leaving[layer] == state) return;
    // The former value is put back afterwards, because calls can nest when a listener plays a
    // state.
    const int before = std::exchange(m_Leaving[layer], state);
    Exit(state);
    m_Leaving[layer] = before;
}

int AnimatorDirector::FindLayer(int state) const {
    for (int layer = 0; layer < m_Animator->LayerCount(); layer++) {
        if (m_Animator->HasState(layer, state)) return layer;
    }
    return -1;
}

void AnimatorDirector::Enter(int state) {
    if (const auto listeners = m_OnEnter.find(state); listeners != m_OnEnter.end()) listeners->second.Invoke();
}

void AnimatorDirector::Exit(int state) {
    if (std::erase(m_SpeedStates, state) > 0) m_Animator->SetSpeed(m_StateSpeed = 1);
    if (const auto listeners = m_OnExit.find(state); listeners != m_OnExit.end()) listeners->second.Invoke();
}

void AnimatorDirector::OnStateEnter(const Engine::StateInfo& stateInfo, int layerIndex) {
    const auto current = m_CurrentState.find(layerIndex);
    if (current != m_CurrentState.end() && current->second == stateInfo.Name) return;  // reported by `Play` already
    m_CurrentState[layerIndex] = stateInfo.Name;
    Enter(stateInfo.Name);
}

void AnimatorDirector::OnStateExit(const Engine::StateInfo& stateInfo, int layerIndex) {
    const auto current = m_CurrentState.find(layerIndex);
    // For a change by the state machine, the exit has to come before the enter, which overwrites
    // `m_CurrentState`, and the animator must already be in the new state. Otherwise these two
    // checks would swallow the exit.
    if (current != m_CurrentState.end() && current->second != stateInfo.Name) return;  // reported by `Play` already
    if (m_Animator->State(layerIndex).Name == stateInfo.Name) return;                  // the same state plays again
    Exit(stateInfo.Name);
}

void AnimatorDirector::SetFloat(int parameter, float value) {
    // A tween that is still running would overwrite the value.
    m_FloatParamTween[parameter].Kill();
    m_Animator->SetFloat(parameter, value);
}

void AnimatorDirector::SmoothSetFloat(int parameter, float value, float duration) {
    Engine::Tween& tween = m_FloatParamTween[parameter];
    // Ended even if the value is already right, as the old tween would move it away again.
    tween.Kill();
    if (Engine::Approximately(m_Animator->GetFloat(parameter), value)) return;
    // The functions hold their own reference, so a tween that outlives the animator reads 0 and
    // writes nothing.
    const Engine::Ref<Engine::Animator> animator = m_Animator;
    tween = Engine::TweenFloat([=] { return animator ? animator->GetFloat(parameter) : 0; },
                               [=](float now) {
                                   if (animator) animator->SetFloat(parameter, now);
                               },
                               value, duration);
}

void AnimatorDirector::EnableOverrideLayer() {
    if (m_Animator->LayerCount() > 1) m_Animator->SetLayerWeight(Layer::OverrideLayer, 1);
}

void AnimatorDirector::DisableOverrideLayer() {
    if (m_Animator->LayerCount() <= 1 || m_Animator->LayerWeight(Layer::OverrideLayer) <= 0) return;
    m_Animator->SetLayerWeight(Layer::OverrideLayer, 0);
    if (m_Animator->State(Layer::BaseLayer).Name == State::Locomotion) {
        // Goes past `Play`, so locomotion restarts without a call to the listeners or a change of
        // speed.
        m_Animator->Play(State::Locomotion, Layer::BaseLayer, 0);
    }
}

void AnimatorDirector::ChangeSpeed(const Engine::Curve& curve) {
    Clear();
    m_ChangeSpeedTask = Task::Create(FollowSpeed(this, curve));
}

Engine::Routine AnimatorDirector::FollowSpeed(Engine::Ref<AnimatorDirector> self, Engine::Curve curve) {
    for (float now = 0; self && now < curve.LastTime();) {
        now += Engine::Time::Delta();
        // The state speed is read anew in each frame, so a `Play` in the meantime takes effect. At
        // 1.5, a curve value of 0.5 gives 0.75; before the first key the factor is 1.
        self->m_Animator->SetSpeed(self->m_StateSpeed * (now < curve.FirstTime() ? 1 : curve(now)));
        co_yield Engine::Wait::Frame();
    }
    if (!self) co_return;
    self->m_Animator->SetSpeed(self->m_StateSpeed);
    self->m_ChangeSpeedTask = nullptr;
}

void AnimatorDirector::Clear() {
    if (m_ChangeSpeedTask != nullptr) m_ChangeSpeedTask->Interrupt();
}

}  // namespace Ashvane
