#pragma once

#include <memory>

#include "battle/ControlLock.h"
#include "core/Fwd.h"
#include "data/LevelReward.h"
#include "data/rows/LevelRoom.h"
#include "engine/base/ListenerGroup.h"
#include "engine/base/Ref.h"
#include "engine/loop/Routine.h"
#include "engine/scene/Transform.h"
#include "levels/Fwd.h"
#include "levels/objects/InteractiveObject.h"
#include "sounds/Fwd.h"

namespace Ashvane {

class PositionNotifier;

// An exit of the room, which shows the reward of the next room. In the hub it is the burning gate where a run begins.
class GameLevelEntrance : public InteractiveObject {
public:
    Tables::EntranceDir nextRoomStartPointDir{};  // side on which the hero enters the next room; None: the right side
    Engine::Ref<Engine::Transform> rewardTipsPoint;  // where the next reward is shown; none: it isn't shown
    Engine::Ref<Engine::Transform> RevisePoint;      // in front of the door: the hero walks here first
    Engine::Ref<Engine::Transform> TargetPoint;  // behind the door: the end of the walk; none: it ends at `RevisePoint`
    Engine::Ref<Engine::Transform> IndicatorTipsPoint;
    Engine::Ref<Engine::Animator> DoorAnimator;

    LevelReward RelatedRewardData;                                          // the next room's reward
    const Tables::LevelRoom* ConnectRoom() const { return m_ConnectRoom; }  // none for an exit that never opens

    void SetRelatedLevelInfo(GameLevelRoom& hostRoom, const Tables::LevelRoom* connectRoom,
                             const LevelReward& rewardData);
    void BecomeActive();                 // lights the exit up
    void BecomeEffective(bool preview);  // allows the hero to use the exit; `preview` shows the next reward

    ObjectType GetObjectType() const override { return ObjectType::Operation; }
    InteractiveType GetInteractiveIconType() const override { return InteractiveType::Door; }
    bool HasExtraEvent() const override;
    void OnTriggered() override;
    void OnTriggerCancel() override;
    void InvokeInteractiveEvent() override;
    void InvokeExtraInteractiveEvent() override;

protected:
    void OnWake() override;
    void OnDestroy() override;

private:
    bool IsInHub() const;
    void LoadEffects();
    void SetPreview();
    void StartFire(const char* address, Engine::Ref<AudioElement>& into);
    static void StopSound(Engine::Ref<AudioElement>& sound);

    bool GotoNextRoom();  // false when the change of rooms couldn't begin
    void OnNextSceneLoaded();
    void OnLoadFailed();
    void EndWalk();
    static Engine::Routine MoveToTargetPoint(Engine::Ref<GameLevelEntrance> exit);
    static Engine::Routine WaitAndPlayDoorCloseAnim(Engine::Ref<Engine::Animator> door);

    LevelReward DrawOtherReward() const;
    void OnPlayVideoResult(bool success);
    void RefreshReward();

    Engine::ListenerGroup m_Listeners;
    Engine::Ref<GameLevelRoom> m_HostRoom;
    const Tables::LevelRoom* m_ConnectRoom = nullptr;
    Engine::Ref<Engine::SceneObject> m_RewardPreviewGO, m_RewardEffect, m_DisappearEffect;
    std::shared_ptr<Task> m_PlayerMoveTask, m_DoorCloseTask;
    Engine::Ref<PositionNotifier> m_PositionNotifier;
    bool m_IsPreviewReward = false;
    LevelReward m_OtherReward;  // replaces `RelatedRewardData` after the video
    Engine::Ref<AudioElement> m_FireBurnAudio, m_FireBurnViolentlyAudio;
    ControlLock m_Control{InputSystem::ControlType::PlayerPerformance};  // held while the hero walks out
    bool m_IsLeaving = false;
};

}  // namespace Ashvane
