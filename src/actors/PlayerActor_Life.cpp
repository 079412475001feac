// How the hero is born and dies.

#include "actors/AnimationDefinition.h"
#include "actors/AnimatorDirector.h"
#include "actors/PlayerActor.h"
#include "battle/MonsterSpawnSystem.h"
#include "core/systems/SystemController.h"
#include "engine/animation/Tween.h"
#include "engine/scene/SceneObject.h"
#include "kit/bridge/BISystem.h"
#include "levels/DramaPlayer.h"
#include "levels/GameLevelSystem.h"
#include "levels/run/GameDataHandleSystem.h"
#include "ui/DamageCanvas.h"
#include "ui/ViewSystem.h"
#include "ui/transitions/RebirthSchema.h"

namespace Ashvane {

namespace {

// Whether a hero can have this health. A damaged save may hold any number: with a fraction or none at all, the hero
// would neither live nor die.
bool IsHealth(float value) { return value >= 1 && value < 1e6f; }

}  // namespace

Actor::Birth PlayerActor::Born(Engine::Vector3 position, std::optional<float> EularY, bool reborn, bool unlock) {
    Object().SetActive(true);
    BeginLife();
    SetPosition(position);
    if (EularY) SetRotation(Engine::FromEuler({0, *EularY, 0}));
    const bool fromSave = SystemController::GameLevelSystem->CurLevelLoadMode != LevelRoomLoadMode::Common;
    const bool isRestored = fromSave && !reborn && !unlock;
    DamageCanvas().Clear();  // the health with which a hero begins isn't shown as a healing
    isRestored ? RestoreLife() : FillLife();
    DamageCanvas().ShowHealings();
    if (isRestored) return {};
    if (!reborn) Animator().Play(AnimationDefinition::State::Born);  // before the tag, as in `Actor::Born`
    HoldLifeTag(ActorTag::Birth);
    OnBornBegin.Invoke();
    return {};
}

// Without a usable record the hero begins with full health: before a hero's first save all numbers of the record are 0,
// and a damaged save can have any.
void PlayerActor::RestoreLife() {
    const Arhive::GamePlayData* const record =
        SystemController::GameDataHandleSystem->GamePlay.GetGamePlayArchiveByRole(m_RoleID);
    if (record == nullptr || !IsHealth(record->MaxHealth) || !IsHealth(record->CurrentHealth)) return FillLife();
    Attribute().SetValue(AttributeType::MaxHealth, record->MaxHealth);
    Attribute().SetValue(AttributeType::CurrentHealth, record->CurrentHealth);
    // Set again without the limit: the wishes, which may raise the maximum, are restored after this.
    Attribute().InitializeValue(AttributeType::CurrentHealth, record->CurrentHealth);
    Attribute().SetValue(AttributeType::LeftReliveCount, float(record->LeftReliveCount));
}

// The maximum is saved without the additions of wishes, because the restored wishes add them again.
void PlayerActor::SaveLife(Arhive::GamePlayData& record) const {
    record.CurrentHealth = Attribute().GetValue(AttributeType::CurrentHealth);
    record.MaxHealth = Attribute().GetBaseValue(AttributeType::MaxHealth);
    record.LeftReliveCount = int(Attribute().GetValue(AttributeType::LeftReliveCount));
}

void PlayerActor::ProcessToDie(const DamageResult& result) {
    Actor::ProcessToDie(result);
    if (GameLevelRoom* const room = CurrentRoom()) room->SendDataWhenPlayerDie();
}

void PlayerActor::Internal_OnDeadEnd() {
    if (!m_Dead) return;  // the hero has been born again meanwhile
    OnDeadAnimationEnd.Invoke(*this);
    if (Attribute().GetValue(AttributeType::LeftReliveCount) <= 0) return Internal_OnRealDead();
    const auto shown = [this](ViewBase* view) {
        if (view == nullptr && m_Dead) Internal_OnRealDead();  // without the screen nobody can choose
    };
    SystemController::ViewSystem->Show(ViewFactory::ViewId::Relive, Engine::BindClosure(*this, shown));
}

void PlayerActor::Internal_OnRealDead() {
    // First, because the report counts the lives that are left.
    if (GameLevelRoom* const room = CurrentRoom()) room->SendDataWhenFailed();
    // Also set when the player declines to rise again: without a life left, the room ignores the deaths of the monsters
    // below.
    Attribute().SetValue(AttributeType::LeftReliveCount, 0);
    SystemController::MonsterSpawnSystem->SendUpInSmoke();
    SystemController::BISystem->SendGameEvent(GameEventType::FirstDeath);
    SystemController::GameDataHandleSystem->GamePlay.OnPlayerDeath(-1);
    DramaPlayer::TryTriggerDrama(Tables::DramaTriggerType::Death);
    Engine::TweenRotation(GetTransform(), {0, RebirthSchema::RotationY, 0}, 0.5f);
    Actor::Internal_OnRealDead();
}

}  // namespace Ashvane
