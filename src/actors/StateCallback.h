#pragma once

#include "engine/animation/StateBehaviour.h"
#include "engine/base/Ref.h"

namespace Ashvane {

// Attached to the states of actors. Reports changes that the state machine makes by itself to the actor's
// `AnimatorDirector`.
class StateCallback : public Engine::StateBehaviour {
public:
    class IListener {
    public:
        virtual ~IListener() = default;
        virtual void OnStateEnter(const Engine::StateInfo& stateInfo, int layerIndex) = 0;
        virtual void OnStateExit(const Engine::StateInfo& stateInfo, int layerIndex) = 0;
    };

    static void Initialize(const Engine::Animator& animator, IListener& listener);

    void OnStateEnter(Engine::Animator&, const Engine::StateInfo& stateInfo, int layerIndex) override;
    void OnStateExit(Engine::Animator&, const Engine::StateInfo& stateInfo, int layerIndex) override;

private:
    Engine::Ref<IListener> m_Listener;
};

}  // namespace Ashvane
