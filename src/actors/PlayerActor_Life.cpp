// How the hero is born and dies.

#include "actors/AnimationDefinition.h"
#include "actors/AnimatorDirector.h"
#include "actors/MonsterActor.h"
#include "actors/PlayerActor.h"
#include "battle/MonsterSpawnSystem.h"
#include "core/systems/SystemController.h"
#include "engine/animation/Tween.h"
#include "engine/scene/SceneObject.h"
#include "kit/bridge/BISystem.h"
#include "levels/DramaPlayer.h"
#include "levels/GameLevelSystem.h"
#include "levels/run/GameDataHandleSystem.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

Actor::Birth PlayerActor::Born(Engine::Vector3 position, std::optional<float> EularY, bool reborn, bool unlock) {
    Object().SetActive(true);
    BeginLife();
    SetPosition(position);
    if (EularY) SetRotation(Engine::FromEuler({0, *EularY, 0}));
    const bool fromSave = SystemController::GameLevelSystem->CurLevelLoadMode != LevelRoomLoadMode::Common;
    if (fromSave && !reborn && !unlock) {
        RestoreLife();
        return {};
    }
    FillLife();
    if (!reborn) Animator().Play(AnimationDefinition::State::Born);  // and with it the end of what he was doing
    HoldLifeTag(ActorTag::Birth);
    OnBornBegin.Invoke();
    return {};
}

// A hero who was never played before has a record of zeros, and no dead one is saved.
void PlayerActor::RestoreLife() {
    const Arhive::GamePlayData* const record =
        SystemController::GameDataHandleSystem->GamePlay.GetGamePlayArchiveByRole(m_RoleID);
    if (record == nullptr || record->MaxHealth <= 0 || record->CurrentHealth <= 0) return FillLife();
    Attribute().SetValue(AttributeType::MaxHealth, record->MaxHealth);
    Attribute().SetValue(AttributeType::CurrentHealth, record->CurrentHealth);
    // His wishes come next: he may have more than he could without them.
    Attribute().InitializeValue(AttributeType::CurrentHealth, record->CurrentHealth);
    Attribute().SetValue(AttributeType::LeftReliveCount, float(record->LeftReliveCount));
}

// What his wishes add to his health isn't saved: they add it again when he gets them back.
void PlayerActor::SaveLife(Arhive::GamePlayData& record) const {
    record.CurrentHealth = Attribute().GetValue(AttributeType::CurrentHealth);
    record.MaxHealth = Attribute().GetBaseValue(AttributeType::MaxHealth);
    record.LeftReliveCount = int(Attribute().GetValue(AttributeType::LeftReliveCount));
}

void PlayerActor::ProcessToDie(const DamageResult& result) {
    Actor::ProcessToDie(result);
    if (const auto room = SystemController::GameLevelSystem->CurrentRoom) room->SendDataWhenPlayerDie();
}

void PlayerActor::Internal_OnDeadEnd() {
    if (!m_Dead) return;  // he is born anew
    OnDeadAnimationEnd.Invoke(*this);
    if (Attribute().GetValue(AttributeType::LeftReliveCount) <= 0) return Internal_OnRealDead();
    SystemController::ViewSystem->Show(ViewFactory::ViewId::Relive);
}

void PlayerActor::Internal_OnRealDead() {
    Attribute().SetValue(AttributeType::LeftReliveCount, 0);  // also when he lets go: nothing that dies now is his kill
    for (const auto& monster : SystemController::MonsterSpawnSystem->AllMonsters()) {
        if (monster) monster->GoUpInSmoke();
    }
    SystemController::MonsterSpawnSystem->ClearAllMonster();
    if (const auto room = SystemController::GameLevelSystem->CurrentRoom) room->SendDataWhenFailed();
    SystemController::BISystem->SendGameEvent(GameEventType::FirstDeath);
    SystemController::GameDataHandleSystem->GamePlay.OnPlayerDeath(-1);
    DramaPlayer::TryTriggerDrama(Tables::DramaTriggerType::Death);
    Engine::TweenRotation(GetTransform(), {0, -35.1f, 0}, 0.5f);
    Actor::Internal_OnRealDead();
}

}  // namespace Ashvane
