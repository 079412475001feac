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

// The base of screens that a room's reward opens. Meanwhile the hero stands before the reward and touches it. The first
// stage of that cut-scene repeats until `SkipFirstStageActing`, then the second one plays to its end.
class TouchActingViewBase : public ViewBase {
public:
    TouchActingViewBase(ViewFactory::ViewId viewId, Engine::SceneObject& root);

    ViewType ReturnType() const override { return ViewType::PersistentPanel; }

protected:
    // Call it before the screen is shown. Until then the reward locks the player's control.
    void SetTouchObject(RewardObject& reward);
    RewardObject* TouchObject() const { return m_TouchObject.Get(); }
    bool IsActing() const { return m_IsActing; }

    void OnShow() override;
    void OnHide() override;
    virtual void OnActingBegin() {}  // the hero begins to touch the reward
    void SkipFirstStageActing();
    virtual void OnActingEnd() = 0;  // the cut-scene has ended: the derived screen closes itself

    HeadPortraitView& HeadPortrait;

private:
    static constexpr float LongestEnd = 3.84f;  // the longest time for the second stage, in seconds

    void SetBaseProfile();
    void StartTouchActing();
    Engine::Vector3 PlaceBefore(Engine::Vector3 touched, Engine::Vector3 toHero) const;
    void OnTimeLineResLoaded(TimeLineInfo* info) { m_TimeLineInfo = info; }
    void OnTimeLinePlayOver(Engine::TimelinePlayer&) { EndActing(); }
    void SetPlayerPos();
    void EndActing();
    void StopActing();  // also called without `OnActingEnd`, when the hero enters another room

    Engine::Slider& m_Blood;
    Engine::Text& m_BloodValue;
    Engine::Ref<RewardObject> m_TouchObject;
    Engine::Ref<TimeLineInfo> m_TimeLineInfo;  // also none when the hero has no such cut-scene
    bool m_IsActing = false;
    std::shared_ptr<Task> m_ActingEndCheckTask;
    Engine::Vector3 m_PlayerTargetPos;
    ControlLock m_Control{InputSystem::ControlType::UIView};
};

}  // namespace Ashvane
