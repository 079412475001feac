#pragma once

#include <memory>
#include <string>

#include "battle/ControlLock.h"
#include "core/Fwd.h"
#include "data/LevelReward.h"
#include "data/rows/LevelRoom.h"
#include "engine/base/Ref.h"
#include "engine/loop/Routine.h"
#include "engine/scene/Transform.h"
#include "levels/Fwd.h"
#include "levels/objects/InteractiveObject.h"
#include "sounds/Fwd.h"

namespace Ashvane {

class PositionNotifier;

// A way out of the room, which shows what the next room will give. In the hub it is the gate of fire where a run
// begins.
class GameLevelEntrance : public InteractiveObject {
public:
    Tables::EntranceDir nextRoomStartPointDir{};     // from where he comes into the next room; none: the right
    Engine::Ref<Engine::Transform> rewardTipsPoint;  // where the next reward is shown; none: nowhere
    Engine::Ref<Engine::Transform> RevisePoint;      // the hero walks here, before the door ...
    Engine::Ref<Engine::Transform> TargetPoint;      // ... then here, behind it; none: he stays
    Engine::Ref<Engine::Transform> IndicatorTipsPoint;
    Engine::Ref<Engine::Animator> DoorAnimator;

    LevelReward RelatedRewardData;                                          // of the next room
    const Tables::LevelRoom* ConnectRoom() const { return m_ConnectRoom; }  // none: it leads nowhere and never opens

    void SetRelatedLevelInfo(GameLevelRoom& hostRoom, const Tables::LevelRoom* connectRoom,
                             const LevelReward& rewardData);
    void BecomeActive();                 // it lights up
    void BecomeEffective(bool preview);  // it can be used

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

    bool GotoNextRoom();  // false: the change of rooms can't begin
    void OnNextSceneLoaded();
    void OnLoadFailed();
    void EndWalk();
    static Engine::Routine MoveToTargetPoint(Engine::Ref<GameLevelEntrance> exit);
    static Engine::Routine WaitAndPlayDoorCloseAnim(Engine::Ref<Engine::Animator> door);

    LevelReward DrawOtherReward() const;
    void OnPlayVideoResult(bool success);
    void RefreshReward();

    Engine::Ref<GameLevelRoom> m_HostRoom;
    const Tables::LevelRoom* m_ConnectRoom = nullptr;
    Engine::Ref<Engine::SceneObject> m_RewardPreviewGO, m_RewardEffect, m_DisappearEffect;
    std::shared_ptr<Task> m_PlayerMoveTask, m_DoorCloseTask;
    Engine::Ref<PositionNotifier> m_PositionNotifier;
    bool m_IsPreviewReward = false;
    LevelReward m_OtherReward;  // that a film brings
    Engine::Ref<AudioElement> m_FireBurnAudio, m_FireBurnViolentlyAudio;
    ControlLock m_Control{InputSystem::ControlType::PlayerPerformance};  // while he walks out
    bool m_IsLeaving = false;
};

}  // namespace Ashvane
