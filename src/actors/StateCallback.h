#pragma once

#include "engine/animation/StateBehaviour.h"
#include "engine/base/Ref.h"

namespace Ashvane {

// Stands on the states of actors and tells the actor's director when the machine goes from one to the next by itself.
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
