/*
 * Runs an exit from the moment it opens until the next scene replaces the room.
 * SetRelatedLevelInfo supplies the room behind it and the reward, and BecomeEffective then
 * switches on the collider and shows the preview. A use starts loading the next room and, at the
 * same time, a routine that walks the hero through the door. m_IsLeaving ties the two together: it
 * is set before loading starts, and EndWalk clears it, which stops the walk and gives back control
 * and camera. Effects, previews and sounds arrive through callbacks, which check the state again
 * on arrival.
 */
#include "levels/objects/GameLevelEntrance.h"

#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "battle/MonsterSpawnSystem.h"
#include "battle/MusicSystem.h"
#include "cameras/CameraSystem.h"
#include "core/assets/AddressableUtility.h"
#include "core/helpers/AnimatorUtility.h"
#include "core/systems/SystemController.h"
#include "core/time/Task.h"
#include "data/ArchiveSystem.h"
#include "data/LocalizationSystem.h"
#include "data/rows/DescribeEnumerations.h"
#include "engine/base/Text.h"
#include "engine/data/Kinds.h"
#include "engine/render/ParticleSystem.h"
#include "engine/scene/Objects.h"
#include "kit/bridge/BISystem.h"
#include "kit/bridge/HalvexSDKSystem.h"
#include "levels/GameLevelSystem.h"
#include "levels/ScriptedWalk.h"
#include "levels/objects/DescribeInteractiveObject.h"
#include "levels/objects/InteractiveObjectSystem.h"
#include "sounds/AudioElement.h"
#include "sounds/AudioSystem.h"
#include "ui/PositionNotifier.h"
#include "ui/SceneLoadSystem.h"
#include "ui/ViewSystem.h"

DESCRIBE(Ashvane::GameLevelEntrance, (Ashvane::InteractiveObject), nextRoomStartPointDir, rewardTipsPoint, RevisePoint,
         TargetPoint, IndicatorTipsPoint, DoorAnimator);

namespace Ashvane {

CONTENT_KIND(Engine::Component, GameLevelEntrance);

void GameLevelEntrance::OnWake() {
    InteractiveObject::OnWake();
    if (Collider() != nullptr) {
        Collider()->IsTrigger = true;
        // Stays off until BecomeEffective, so a closed exit can't be touched.
        Collider()->SetEnabled(false);
    }
    // Every side but the left counts as right, so a None is turned into RightSide before
    // GotoNextRoom passes it on.
    const bool comesFromRight = nextRoomStartPointDir != Tables::EntranceDir::LeftSide;
    if (comesFromRight) nextRoomStartPointDir = Tables::EntranceDir::RightSide;
    if (!RevisePoint) RevisePoint = &GetTransform();
    if (!IndicatorTipsPoint) {
        const Engine::Vector3 place = (rewardTipsPoint ? *rewardTipsPoint : GetTransform()).Position();
        Engine::Transform& point = Engine::CreateObject("IndicatorTipsPoint").GetTransform();
        point.SetParent(&GetTransform());
        point.SetPosition(place);
        Engine::Vector3 local = point.LocalPosition();
        // Keeps the horizontal place of the reward but fixes the height within the entrance: a
        // local (1, 2, 0) becomes (1, 4, 0).
        local.y = 4;
        point.SetLocalPosition(local);
        IndicatorTipsPoint = &point;
    }
    if (!rewardTipsPoint) return;
    rewardTipsPoint->SetRotation(Engine::AngleAxis(comesFromRight ? 90.0f : 0.0f, {0, 1, 0}));
    LoadEffects();
}

void GameLevelEntrance::LoadEffects() {
    // `into` names the member that receives the effect, so one loader serves both and the callback
    // can tell them apart.
    const auto load = [this](const char* address, Engine::Ref<Engine::SceneObject> GameLevelEntrance::* into) {
        AddressableUtility::GetGameObject(
            address, *rewardTipsPoint, Engine::BindClosure(*this, [this, into](Engine::SceneObject* effect) {
                if (effect == nullptr) return;
                this->*into = effect;
                effect->GetTransform().SetLocalPosition({0, 1.5f, 0});
                // If the exit opened before the reward effect arrived, SetPreview couldn't switch
                // it on, so that is made up for here. The other effect stays off until
                // GotoNextRoom.
                effect->SetActive(into == &GameLevelEntrance::m_RewardEffect && m_IsPreviewReward);
            }));
    };
    load("EF_common_preview_loop", &GameLevelEntrance::m_RewardEffect);
    load("EF_common_preview_choose", &GameLevelEntrance::m_DisappearEffect);
}

bool GameLevelEntrance::IsInHub() const {
    // False until SetRelatedLevelInfo has set the host room.
    return m_HostRoom && m_HostRoom->LevelData->LevelType == Tables::LevelType::Home;
}

// Has to run before BecomeEffective, which does nothing without a connected room. The fire starts
// here because only now is it known whether the room is the hub.
void GameLevelEntrance::SetRelatedLevelInfo(GameLevelRoom& hostRoom, const Tables::LevelRoom* connectRoom,
                                            const LevelReward& rewardData) {
    m_HostRoom = &hostRoom;
    m_ConnectRoom = connectRoom;
    RelatedRewardData = rewardData;
    if (IsInHub()) StartFire("AU_RoofFire_Burn", m_FireBurnAudio);
}

void GameLevelEntrance::BecomeActive() {
    if (DoorAnimator) DoorAnimator->Play(Engine::NameHash("Active"));
}

void GameLevelEntrance::BecomeEffective(bool preview) {
    // An exit that leads nowhere keeps its collider off and never opens.
    if (m_ConnectRoom == nullptr) return;
    m_IsPreviewReward = preview;
    if (preview) {
        SystemController::AudioSystem->Play2DSound("AU_RewardPreview_Appear");
        SetPreview();
    }
    if (Collider() != nullptr) Collider()->SetEnabled(true);
    // A repeated call must not add a second notifier.
    if (m_PositionNotifier) return;
    m_PositionNotifier = &Object().Add<PositionNotifier>();
    m_PositionNotifier->SetData(NotifyObjectType::Door, *IndicatorTipsPoint);
}

void GameLevelEntrance::SetPreview() {
    if (!rewardTipsPoint) return;
    if (m_RewardEffect) m_RewardEffect->SetActive(true);
    const std::string address = GameLevelRewardGenerator::GetRewardTipsRes(RelatedRewardData);
    // A reward without a preview address still gets the effect, but no object.
    if (address.empty()) return;
    AddressableUtility::GetGameObject(address, *rewardTipsPoint,
                                      Engine::BindClosure(*this, [this](Engine::SceneObject* preview) {
                                          if (preview == nullptr) return;
                                          // After a change of reward the old preview stays visible
                                          // until the new one has arrived, so there is no gap.
                                          if (m_RewardPreviewGO) AddressableUtility::Release(m_RewardPreviewGO.Get());
                                          m_RewardPreviewGO = preview;
                                          Engine::Transform& place = preview->GetTransform();
                                          const Engine::Vector3 tips = rewardTipsPoint->Position();
                                          // Takes x and z from the point but keeps the object's
                                          // own height: with the point at (4, 1, 7) and the
                                          // preview at height 1.5, it ends at (4, 1.5, 7).
                                          place.SetPosition({tips.x, place.Position().y, tips.z});
                                          place.SetLocalRotation({});
                                      }));
}

// The fire of the hub's gate

void GameLevelEntrance::StartFire(const char* address, Engine::Ref<AudioElement>& into) {
    SystemController::AudioSystem->Play2DSound(address,
                                               Engine::BindClosure(*this,
                                                                   [this, &into](AudioElement& fire) {
                                                                       into = &fire;
                                                                       // The sound can arrive after the exit was used. The
                                                                       // StopSound calls in GotoNextRoom have then found
                                                                       // nothing to stop, so it is stopped here.
                                                                       if (IsInteractiveDisable || m_IsLeaving)
                                                                           StopSound(into);
                                                                   }),
                                               true);
}

void GameLevelEntrance::StopSound(Engine::Ref<AudioElement>& sound) {
    if (sound) sound->Stop();
    // Cleared through the reference, so stopping the same member again does nothing.
    sound = nullptr;
}

void GameLevelEntrance::OnTriggered() {
    InteractiveObject::OnTriggered();
    if (IsInHub()) {
        // One fire gives way to the other while the hero stands at the gate; OnTriggerCancel swaps
        // them back.
        StopSound(m_FireBurnAudio);
        StartFire("AU_RoofFire_BurnViolently_2", m_FireBurnViolentlyAudio);
    }
    if (m_PositionNotifier) m_PositionNotifier->SetEnabled(false);
    SystemController::BISystem->SendGameEvent(IsInHub() ? GameEventType::FirstBattileActive
                                                        : GameEventType::FirstLevelCompleteActive);
}

void GameLevelEntrance::OnTriggerCancel() {
    InteractiveObject::OnTriggerCancel();
    if (IsInHub()) {
        StopSound(m_FireBurnViolentlyAudio);
        StartFire("AU_RoofFire_Burn", m_FireBurnAudio);
    }
    if (m_PositionNotifier) m_PositionNotifier->SetEnabled(true);
}

// Leaving for the next room

void GameLevelEntrance::InvokeInteractiveEvent() {
    if (IsInHub()) {
        SystemController::AudioSystem->Play2DSound("AU_RoofExit_Interact_1");
        SystemController::MusicSystem->SwitchMode(MusicMode::Battle);
    }
    SystemController::BISystem->SendGameEvent(IsInHub() ? GameEventType::FirstBattileInteract
                                                        : GameEventType::FirstLevelComplete);
    // Set before the change of rooms begins, so that the exit can't be used a second time
    // meanwhile; taken back if it couldn't begin.
    IsInteractiveDisable = true;
    if (!GotoNextRoom()) {
        IsInteractiveDisable = false;
        return;
    }
    if (m_PositionNotifier) Engine::Destroy(*m_PositionNotifier);
    // The routine is static and holds a Ref, because the exit can be destroyed while the routine
    // waits.
    m_PlayerMoveTask = Task::Create(MoveToTargetPoint(this));
}

bool GameLevelEntrance::GotoNextRoom() {
    GameLevelSystem& levels = *SystemController::GameLevelSystem;
    const LevelReward reward = RelatedRewardData;
    if (levels.CurrentRoom) levels.CurrentRoom->SendDataWhenLeave(reward);
    // Both listeners and m_IsLeaving are in place before LoadLevel, so that a result reported
    // during that call is handled too. OnLoadFailed and EndWalk return at once while the flag is
    // unset.
    SystemController::SceneLoadSystem->AfterNewSceneLoadedEvent +=
        m_Listeners.Bind<&GameLevelEntrance::OnNextSceneLoaded>(*this);
    SystemController::SceneLoadSystem->LoadFailedEvent += m_Listeners.Bind<&GameLevelEntrance::OnLoadFailed>(*this);
    m_IsLeaving = true;
    levels.BeginPassage();
    if (!levels.LoadLevel({m_ConnectRoom->ID, reward, nextRoomStartPointDir})) {
        // Undoes the steps above: it clears the flag, drops the listeners and ends the passage.
        OnLoadFailed();
        return false;
    }
    // Monsters, effects and usable objects are cleared only once loading has begun, so a refused
    // change leaves the room as it was.
    SystemController::MonsterSpawnSystem->ClearAllMonster();
    if (m_RewardEffect) {
        for (Engine::ParticleSystem* const particles : m_RewardEffect->Below<Engine::ParticleSystem>())
            particles->Stop();
    }
    if (m_DisappearEffect) m_DisappearEffect->SetActive(true);
    StopSound(m_FireBurnAudio);
    StopSound(m_FireBurnViolentlyAudio);
    if (m_RewardPreviewGO) {
        AddressableUtility::Release(m_RewardPreviewGO.Get());
        SystemController::AudioSystem->Play2DSound("AU_RewardPreview_Disappear");
    }
    SystemController::InteractiveObjectSystem->Clear();
    return true;
}

Engine::Routine GameLevelEntrance::MoveToTargetPoint(Engine::Ref<GameLevelEntrance> exit) {
    SystemController::ViewSystem->Hide(ViewFactory::ViewId::GameMain);
    const Engine::Ref<PlayerActor> hero = Hero();
    // ScriptedWalk relies on its caller for this lock. EndWalk releases it, however the walk ends.
    if (exit) exit->m_Control.Hold();
    // Turns false as soon as EndWalk runs or the exit is gone, and thereby ends a ScriptedWalk
    // that is under way.
    const auto leaves = [exit] { return exit && exit->m_IsLeaving; };  // the next scene isn't loaded yet
    if (exit) co_yield Engine::Wait::For(ScriptedWalk(hero, exit->RevisePoint->Position(), leaves));
    if (exit && exit->DoorAnimator) {
        const Engine::Ref<Engine::Animator> door = exit->DoorAnimator;
        door->Play(Engine::NameHash("Open"));
        SystemController::AudioSystem->Play2DSound("AU_LevelExit_Open");
        co_yield Engine::Wait::For(AnimatorUtility::WaitAnimPlayOver(door, "Open", 0.6f));
        // The door closes in a task of its own, so the hero walks on without waiting for it. The
        // task is kept so that EndWalk can interrupt it.
        if (exit) exit->m_DoorCloseTask = Task::Create(WaitAndPlayDoorCloseAnim(door));
    }
    // Loading may have ended during the waits above. Passing this check also proves that `exit`
    // still exists, which the lines below need.
    if (!leaves()) co_return;
    // The hero walks on while the camera stays behind; EndWalk lets it follow again.
    SystemController::CameraSystem->SetFollowActive(false);
    if (exit->TargetPoint) co_yield Engine::Wait::For(ScriptedWalk(hero, exit->TargetPoint->Position(), leaves));
}

Engine::Routine GameLevelEntrance::WaitAndPlayDoorCloseAnim(Engine::Ref<Engine::Animator> door) {
    co_yield Engine::Wait::For(AnimatorUtility::WaitAnimPlayOver(door, "Open", 1));
    co_yield Engine::Wait::Seconds(0.2f);
    // The door can be destroyed during the waits, so it is checked again.
    if (door) door->Play(Engine::NameHash("Close"));
}

void GameLevelEntrance::OnNextSceneLoaded() { EndWalk(); }

// The next room couldn't be loaded: the hero stays here, and the exit can be used again.
void GameLevelEntrance::OnLoadFailed() {
    // A second report of the same failure finds the flag cleared and does nothing.
    if (!m_IsLeaving) return;
    EndWalk();
    IsInteractiveDisable = false;
    SystemController::GameLevelSystem->EndPassage();
    // MoveToTargetPoint hides this view when the walk starts, and a hero who stays here needs it
    // back.
    SystemController::ViewSystem->Show(ViewFactory::ViewId::GameMain);
}

// Called when the new scene is loaded, when loading has failed, and when the exit is destroyed.
void GameLevelEntrance::EndWalk() {
    // Reads and clears the flag in one step, so only the first call after a departure does the
    // work. When the exit is destroyed after the new scene was reported, the call from OnDestroy
    // returns here.
    if (!std::exchange(m_IsLeaving, false)) return;
    if (PlayerActor* const hero = Hero()) hero->StopMove();
    for (const auto& task : {m_PlayerMoveTask, m_DoorCloseTask}) {
        // Either task may be null: the walk when LoadLevel refused at once, the closing when the
        // door hasn't been opened yet.
        if (task) task->Interrupt();
    }
    m_Control.Release();
    SystemController::CameraSystem->SetFollowActive(true);
    // Drops both bindings from GotoNextRoom, so that later scene loads don't reach this exit and
    // another try doesn't bind them twice.
    m_Listeners.End();
}

void GameLevelEntrance::OnDestroy() {
    // Gives back control and camera even if the exit disappears in the middle of the walk.
    EndWalk();
    StopSound(m_FireBurnAudio);
    StopSound(m_FireBurnViolentlyAudio);
}

// Another reward for watching a video

bool GameLevelEntrance::HasExtraEvent() const {
    // The second use needs a visible reward to replace, and an archive in which the style has been
    // chosen.
    return m_IsPreviewReward && SystemController::ArchiveSystem->GetNowUserArchive().IsArtemisStyleChoose;
}

// The new reward is drawn before the video, so that the player doesn't watch one for nothing.
void GameLevelEntrance::InvokeExtraInteractiveEvent() {
    // Kept in a member until OnPlayVideoResult; the reward on show doesn't change before that.
    m_OtherReward = DrawOtherReward();
    if (!m_OtherReward.IsValid())
        return SystemController::ViewSystem->ShowMessageTip(Localized(Tables::TextId::NothingToRefresh));
    SystemController::BISystem->SendGameEvent(GameEventType::FirstRerollRunetype);
    SystemController::HalvexSDKSystem->PlayerRewardVideo(RewardedVideoPositionEnum::E_RefreshLevelEntrance,
                                                         Engine::Bind<&GameLevelEntrance::OnPlayVideoResult>(*this));
}

LevelReward GameLevelEntrance::DrawOtherReward() const {
    if (m_ConnectRoom == nullptr) return {};
    return SystemController::GameLevelSystem->RewardGenerator().GetOtherReward(RelatedRewardData, *m_ConnectRoom);
}

void GameLevelEntrance::OnPlayVideoResult(bool success) {
    if (!success) return;
    // A reward that isn't valid is reported as ID 0, without touching its RewardProp.
    const auto idOf = [](const LevelReward& reward) { return reward.IsValid() ? unsigned(reward.RewardProp->ID) : 0u; };
    // Copied first, because RefreshReward overwrites it and the event reports both rewards.
    const LevelReward old = RelatedRewardData;
    RefreshReward();
    SystemController::BISystem->SendPurchaseEvent(PurchaseEventType::RerollRuneAd, idOf(old), unsigned(old.SecondaryID),
                                                  idOf(RelatedRewardData), unsigned(RelatedRewardData.SecondaryID));
}

void GameLevelEntrance::RefreshReward() {
    // The new reward is applied only while the hero is still at the exit and its room exists.
    if (!IsTriggered() || !m_HostRoom) return;
    RelatedRewardData = m_OtherReward;
    // Comes after the assignment, so that the room notes the new reward and not the replaced one.
    m_HostRoom->NoteGodsOnOffer();
    SetPreview();
}

}  // namespace Ashvane
