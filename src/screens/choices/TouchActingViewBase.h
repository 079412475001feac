#pragma once

#include <memory>

#include "battle/ControlLock.h"
#include "core/Fwd.h"
#include "engine/timeline/Fwd.h"
#include "engine/ui/Fwd.h"
#include "levels/Fwd.h"
#include "ui/ViewBase.h"
#include "ui/timelines/TimeLineInfo.h"

namespace Ashvane {

class HeadPortraitView;

// A screen that a reward in a room opens. Meanwhile the hero stands before it and touches it: the first stage of that
// repeats until the derived screen has what it wants, the second one plays to the end.
class TouchActingViewBase : public ViewBase {
public:
    TouchActingViewBase(ViewFactory::ViewId viewId, Engine::SceneObject& root);

    ViewType ReturnType() const override { return ViewType::PersistentPanel; }

protected:
    // Before the screen is shown. Until then the reward holds the player's control.
    void SetTouchObject(RewardObject& reward);
    RewardObject* TouchObject() const { return m_TouchObject.Get(); }
    bool IsActing() const { return m_IsActing; }

    void OnShow() override;
    void OnHide() override;
    virtual void OnActingBegin() {}  // he touches it
    void SkipFirstStageActing();
    virtual void OnActingEnd() = 0;  // nothing of it is left: the screen goes

    HeadPortraitView& HeadPortrait;

private:
    static constexpr float LongestEnd = 3.84f;  // seconds that the second stage may take

    void SetBaseProfile();
    void StartTouchActing();
    Engine::Vector3 PlaceBefore(Engine::Vector3 touched, Engine::Vector3 toHero) const;
    void OnTimeLineResLoaded(TimeLineInfo* info) { m_TimeLineInfo = info; }
    void OnTimeLinePlayOver(Engine::TimelinePlayer&) { EndActing(); }
    void SetPlayerPos();
    void EndActing();
    void StopActing();  // without an end, too: when the hero stands in another room

    Engine::Slider& m_Blood;
    Engine::Text& m_BloodValue;
    Engine::Ref<RewardObject> m_TouchObject;
    Engine::Ref<TimeLineInfo> m_TimeLineInfo;  // none, too, when the hero has no such cut-scene
    bool m_IsActing = false;
    std::shared_ptr<Task> m_ActingEndCheckTask;
    Engine::Vector3 m_PlayerTargetPos;
    ControlLock m_Control{InputSystem::ControlType::UIView};
};

}  // namespace Ashvane
