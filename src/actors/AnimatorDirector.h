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

// Plays an actor's animations, and tells whoever listens when a state begins and ends: once for each change, whether
// code or the machine made it. States and parameters are those of `AnimationDefinition`, or an `AnimationProperty`.
class AnimatorDirector : public Engine::Tracked, public StateCallback::IListener {
public:
    explicit AnimatorDirector(Engine::Animator& animator);

    Engine::Animator& Animator() const { return *m_Animator; }
    void Initialize() { StateCallback::Initialize(*m_Animator, *this); }  // each time the actor is enabled
    void Clear();                                                         // the speed stays as it is

    // From its beginning or a normalized time; without a layer on the first one that has the state. The speed holds for
    // the whole animator, and until the state ends.
    void Play(int state, float speed = 1, int layer = -1, float normalizedTimeOffset = 0);
    void SetFloat(int parameter, float value);
    void SmoothSetFloat(int parameter, float value, float duration);
    void EnableOverrideLayer();
    void DisableOverrideLayer();
    void ChangeSpeed(const Engine::Curve& curve);  // over game time; in the end it is 1

    void AddStateEnterListener(int state, const Engine::Listener<>& listener) { m_OnEnter[state] += listener; }
    void RemoveStateEnterListener(int state, const Engine::Listener<>& listener) { m_OnEnter[state] -= listener; }
    void AddStateExitListener(int state, const Engine::Listener<>& listener) { m_OnExit[state] += listener; }
    void RemoveStateExitListener(int state, const Engine::Listener<>& listener) { m_OnExit[state] -= listener; }

    void OnStateEnter(const Engine::StateInfo& stateInfo, int layerIndex) override;
    void OnStateExit(const Engine::StateInfo& stateInfo, int layerIndex) override;

private:
    using Listeners = std::map<int, NiceDelegate<>>;  // by state

    static Engine::Routine FollowSpeed(Engine::Ref<AnimatorDirector> self, Engine::Curve curve);

    int FindLayer(int state) const;  // -1: none has it
    void Leave(int layer);
    void Enter(int state);
    void Exit(int state);

    Engine::Ref<Engine::Animator> m_Animator;
    Listeners m_OnEnter, m_OnExit;
    std::map<int, Engine::Tween> m_FloatParamTween;  // by parameter
    std::map<int, int> m_CurrentState;               // by layer, as it was told last
    std::map<int, int> m_Leaving;                    // by layer, while the state's end is told
    std::vector<int> m_SpeedStates;                  // with whose end the speed is 1 again
    std::shared_ptr<Task> m_ChangeSpeedTask;
};

}  // namespace Ashvane
