#include "ui/LoadingView.h"

#include <utility>

#include "core/helpers/AnimatorUtility.h"
#include "core/time/Task.h"
#include "core/time/TimeDefine.h"
#include "engine/animation/Animator.h"
#include "engine/base/Text.h"
#include "engine/loop/Time.h"

namespace Ashvane {

SCREEN(Loading, LoadingView);

LoadingView::LoadingView(ViewFactory::ViewId viewId, Engine::SceneObject& root)
    : ViewBase(viewId, root), m_Animator(&Find<Engine::Animator>("")) {
    EventDispatcher<GameEvent::LoadFinish>::AddListener(Engine::Bind<&LoadingView::OnLoadFinish>(*this));
}

void LoadingView::OnShow() {
    m_Lock.Hold();
    m_IsShown = true;
    if (std::exchange(m_IsEntering, true)) return;
    m_LoadFinish = false;
    Task::Create(Enter());
}

void LoadingView::OnHide() {
    m_Lock.Release();
    m_IsShown = false;
}

Engine::Routine LoadingView::Enter() {
    co_yield Engine::Wait::For(Play("Enter"));
    EventDispatcher<GameEvent::LoadAllow>::Invoke({});
    while (!m_LoadFinish) co_yield TimeDefine::GetSeconds(0.1f);
    co_yield Engine::Wait::For(Play("Exit"));
    m_IsEntering = false;
    EventDispatcher<GameEvent::LoadingViewFinish>::Invoke({});
}

Engine::Routine LoadingView::Play(std::string state) {
    m_Animator->Play(Engine::NameHash(state), 0, 0);
    const float end = Engine::Time::Now() + AnimatorUtility::ClipLength(*m_Animator, state);
    while (m_IsShown && Engine::Time::Now() < end) co_yield Engine::Wait::Frame();
}

}  // namespace Ashvane
