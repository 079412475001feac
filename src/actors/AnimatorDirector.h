#pragma once

#include <map>
#include <memory>
#include <vector>

#include "actors/StateCallback.h"
#include "core/Fwd.h"
#include "core/events/NiceDelegate.h"
#include "engine/animation/Tween.h"
#include "engine/base/Curve.h"
#include "engine/loop/Routine.h"

namespace Ashvane {

// Plays an actor's animations, and calls the listeners when a state begins and ends: once for each change, whether it
// was made by code or by the state machine. States and parameters are those of `AnimationDefinition`, or an
// `AnimationProperty`.
class AnimatorDirector : public Engine::Tracked, public StateCallback::IListener {
public:
    explicit AnimatorDirector(Engine::Animator& animator);

    Engine::Animator& Animator() const { return *m_Animator; }
    void Initialize() { StateCallback::Initialize(*m_Animator, *this); }  // called each time the actor is enabled
    void Clear();  // ends `ChangeSpeed`, without a reset of the speed

    // Plays the state from its begin or from a normalized time, by default on the first layer that has it. The speed
    // applies to the whole animator until the state ends.
    void Play(int state, float speed = 1, int layer = -1, float normalizedTimeOffset = 0);
    void SetFloat(int parameter, float value);
    void SmoothSetFloat(int parameter, float value, float duration);
    void EnableOverrideLayer();
    void DisableOverrideLayer();
    // Multiplies the speed of the states by the curve, which runs over game time.
    void ChangeSpeed(const Engine::Curve& curve);

    void AddStateEnterListener(int state, const Engine::Listener<>& listener) { m_OnEnter[state] += listener; }
    void RemoveStateEnterListener(int state, const Engine::Listener<>& listener) { m_OnEnter[state] -= listener; }
    void AddStateExitListener(int state, const Engine::Listener<>& listener) { m_OnExit[state] += listener; }
    void RemoveStateExitListener(int state, const Engine::Listener<>& listener) { m_OnExit[state] -= listener; }

    void OnStateEnter(const Engine::StateInfo& stateInfo, int layerIndex) override;
    void OnStateExit(const Engine::StateInfo& stateInfo, int layerIndex) override;

private:
    using Listeners = std::map<int, NiceDelegate<>>;  // by state

    static Engine::Routine FollowSpeed(Engine::Ref<AnimatorDirector> self, Engine::Curve curve);

    int FindLayer(int state) const;  // -1 when no layer has the state
    void Leave(int layer);
    void Enter(int state);
    void Exit(int state);

    Engine::Ref<Engine::Animator> m_Animator;
    Listeners m_OnEnter, m_OnExit;
    std::map<int, Engine::Tween> m_FloatParamTween;  // by parameter
    std::map<int, int> m_CurrentState;               // by layer: the state that was last reported as begun
    std::map<int, int> m_Leaving;                    // by layer: the state whose end is being reported
    std::vector<int> m_SpeedStates;                  // states after which the speed is reset to 1
    float m_StateSpeed = 1;                          // the speed without `ChangeSpeed`
    std::shared_ptr<Task> m_ChangeSpeedTask;
};

}  // namespace Ashvane
