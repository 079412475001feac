/*
 * Stages the hero's touch of a reward and reports when it is over. `SetTouchObject` comes first;
 * the next `OnShow` then places the hero, starts the cut-scene and calls `OnActingBegin`. The
 * derived screen calls `SkipFirstStageActing` after its choice, and `EndActing` later calls
 * `OnActingEnd`. `StopActing` clears the acting's state, and `m_IsActing` tells a first display
 * from a return to the screen.
 */
#include "screens/choices/TouchActingViewBase.h"

#include <fmt/format.h>

#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "core/assets/AddressDefine.h"
#include "core/time/MonoManager.h"
#include "core/time/Task.h"
#include "core/time/Timer.h"
#include "data/DataTableSystem.h"
#include "engine/navigation/Navigation.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "levels/objects/RewardObject.h"
#include "screens/GameMainView.h"
#include "screens/HeadPortraitView.h"
#include "screens/profile/RoleProfileView.h"
#include "ui/SceneLoadSystem.h"
#include "ui/TimeLineSystem.h"

namespace Ashvane {

TouchActingViewBase::TouchActingViewBase(ViewFactory::ViewId viewId, Engine::SceneObject& root)
    : ViewBase(viewId, root),
      HeadPortrait(Find<HeadPortraitView>("RoleProfile/HeadPortrait")),
      m_Blood(Find<Engine::Slider>("RoleProfile/Blood/BloodSlider")),
      m_BloodValue(Find<Engine::Text>("RoleProfile/Blood/Value")) {
    HeadPortrait.OnClicked = Engine::Bind<&RoleProfileView::Open>();
    SystemController::SceneLoadSystem->AfterSetPlayerEvent += Engine::Bind<&TouchActingViewBase::StopActing>(*this);
}

void TouchActingViewBase::SetTouchObject(RewardObject& reward) {
    // Ends what is left of an earlier touch, so that the next `OnShow` starts afresh for this
    // reward.
    StopActing();
    m_TouchObject = &reward;
}

void TouchActingViewBase::OnShow() {
    // Held before the reward releases its own lock, so that the player doesn't get control in
    // between.
    m_Control.Hold();
    if (!m_IsActing) {
        if (m_TouchObject) m_TouchObject->ReleaseControl();
        m_IsActing = true;
        SetBaseProfile();
        StartTouchActing();
        OnActingBegin();
    }
    MonoManager::Instance().RegisterUpdate(Engine::Bind<&TouchActingViewBase::SetPlayerPos>(*this));
}

void TouchActingViewBase::OnHide() {
    MonoManager::Instance().UnRegisterUpdate(Engine::Bind<&TouchActingViewBase::SetPlayerPos>(*this));
    m_Control.Release();
}

void TouchActingViewBase::SetBaseProfile() {
    if (Engine::Sprite* const head = GameMainView::HeadPortraitSprite()) HeadPortrait.SetHeadPortrait(head);
    if (Hero() == nullptr) return;
    const float health = Hero()->Attribute().GetValue(AttributeType::CurrentHealth),
                most = Hero()->Attribute().GetValue(AttributeType::MaxHealth);
    // Health of 45 out of 60 gives 0.75; a maximum of 0 gives an empty bar instead of a division
    // by zero.
    m_Blood.SetValue(most > 0 ? health / most : 0);
    m_BloodValue.Content = fmt::format("{} / {}", health, most);
}

void TouchActingViewBase::StartTouchActing() {
    if (Hero() == nullptr || !m_TouchObject) return;
    Engine::Transform& object = m_TouchObject->GetTransform();
    const Engine::Vector3 touched = object.Position(), place = Hero()->Position();
    // The height is left out, so the object turns only about the vertical axis.
    Engine::Vector3 toHero{place.x - touched.x, 0, place.z - touched.z};
    if (Length(toHero) < 0.01f) toHero = object.Forward();  // the hero stands inside the object
    object.SetRotation(Engine::LookRotation(toHero));
    m_PlayerTargetPos = PlaceBefore(touched, toHero);
    Hero()->SetPosition(m_PlayerTargetPos);

    const Engine::Vector3 way = touched - m_PlayerTargetPos;
    // The cut-scene faces at a right angle to the line from the hero to the object.
    const Engine::Vector3 aside = Engine::AngleAxis(-90, {0, 1, 0}) * Engine::Vector3{way.x, 0, way.z};
    SystemController::TimeLineSystem->Play(AddressDefine::TouchBoard, {touched.x, 0, touched.z},
                                           Engine::LookRotation(aside), true, false,
                                           Engine::Bind<&TouchActingViewBase::OnTimeLineResLoaded>(*this));
}

// The place at arm's length before the object, or the nearest one to it that the hero can walk to.
Engine::Vector3 TouchActingViewBase::PlaceBefore(Engine::Vector3 touched, Engine::Vector3 toHero) const {
    const float radius = Table().GetKeyValue_Global().FlagstoneTouchRadius;
    const Engine::Vector3 place = Hero()->Position();
    // With a radius of 2, an object at x = 5 and the hero at x = 9 on the same z, this is x = 7.
    // Taking the hero's own height keeps the ray level.
    Engine::Vector3 wanted = touched + Engine::Normalize(toHero) * radius;
    wanted.y = place.y;
    return Engine::Navigation::Raycast(place, wanted, Hero()->NavMeshQueryFilter()).Position;
}

void TouchActingViewBase::SetPlayerPos() {
    if (Hero() != nullptr) Hero()->SetPosition(m_PlayerTargetPos);
}

void TouchActingViewBase::SkipFirstStageActing() {
    if (!m_TimeLineInfo || m_TimeLineInfo->GetTimelinePlayer() == nullptr) return EndActing();
    // Added before the skip, so that a stop during it isn't missed. The timer below ends the
    // acting if no stop is reported in time; whichever comes first cancels the other through
    // `StopActing`.
    m_TimeLineInfo->GetTimelinePlayer()->Stopped.Add(Engine::Bind<&TouchActingViewBase::OnTimeLinePlayOver>(*this));
    m_TimeLineInfo->HardSkipOne();
    m_ActingEndCheckTask = Timer::DelayAction(LongestEnd, Engine::Bind<&TouchActingViewBase::EndActing>(*this));
}

void TouchActingViewBase::EndActing() {
    if (!m_IsActing) return;
    // Cleared before `OnActingEnd`, which can lead to a new acting that must not be stopped here.
    StopActing();
    OnActingEnd();
}

void TouchActingViewBase::StopActing() {
    m_IsActing = false;
    if (m_ActingEndCheckTask != nullptr) m_ActingEndCheckTask->Interrupt();
    m_ActingEndCheckTask = nullptr;
    if (!m_TimeLineInfo) return;
    if (Engine::TimelinePlayer* const player = m_TimeLineInfo->GetTimelinePlayer()) {
        // Removed before `Destroy`, so that a stop caused by it can't call `EndActing`.
        player->Stopped.Remove(Engine::Bind<&TouchActingViewBase::OnTimeLinePlayOver>(*this));
    }
    m_TimeLineInfo->Destroy(false);
    m_TimeLineInfo = nullptr;
}

}  // namespace Ashvane
