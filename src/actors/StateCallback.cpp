/*
 * Passes an animator's state changes on to one listener, which Initialize gives to the callbacks
 * found on that animator.
 */
#include "actors/StateCallback.h"

#include "engine/animation/Animator.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

CONTENT_KIND(Engine::StateBehaviour, StateCallback);

void StateCallback::Initialize(const Engine::Animator& animator, IListener& listener) {
    const Engine::Ref<IListener> named = &listener;
    for (StateCallback* callback : animator.Behaviours<StateCallback>()) callback->m_Listener = named;
}

void StateCallback::OnStateEnter(Engine::Animator&, const Engine::StateInfo& stateInfo, int layerIndex) {
    // Events that come before Initialize, or after the listener is gone, are dropped.
    if (m_Listener) m_Listener->OnStateEnter(stateInfo, layerIndex);
}

void StateCallback::OnStateExit(Engine::Animator&, const Engine::StateInfo& stateInfo, int layerIndex) {
    if (m_Listener) m_Listener->OnStateExit(stateInfo, layerIndex);
}

}  // namespace Ashvane
