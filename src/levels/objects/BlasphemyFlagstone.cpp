/*
 * Swaps a god's stone between two materials and decides what using it does. SetGod prepares it
 * with a table row and a god, and the wishes are later drawn for that god. In a challenge room
 * that isn't completed, a use leads to BeginChallenge, which petrifies the stone, starts the
 * monsters and listens for the end of the room. OnLevelRoomCompleted then revives the stone, and
 * the next use draws wishes and opens the choice, as a use elsewhere does straight away.
 */
#include "levels/objects/BlasphemyFlagstone.h"

#include "core/events/EventDispatcher.h"
#include "core/systems/SystemController.h"
#include "data/DataTableSystem.h"
#include "effects/ShaderDefine.h"
#include "engine/assets/AssetReferences.h"
#include "engine/data/Kinds.h"
#include "engine/loop/Time.h"
#include "engine/scene/StartRoutine.h"
#include "kit/bridge/BISystem.h"
#include "levels/GameLevelSystem.h"
#include "levels/objects/DescribeInteractiveObject.h"
#include "levels/objects/InteractiveObjectSystem.h"
#include "levels/objects/RewardScreens.h"
#include "levels/run/GameDataHandleSystem.h"
#include "sounds/AudioSystem.h"

DESCRIBE(Ashvane::BlasphemyFlagstone, (Ashvane::InteractiveObject), TargetMeshRenderer, IconMeshRenderer,
         PetrifactionMaterial, DissolveMaterial);

namespace Ashvane {

CONTENT_KIND(Engine::Component, BlasphemyFlagstone);

namespace {

// Both ends of the shader's cutoff; Turn runs between them in either direction.
constexpr float Petrified = -0.03f, Alive = -1.4f;

bool IsInChallenge() {
    return CurrentRoom() != nullptr && CurrentRoom()->LevelData->LevelType == Tables::LevelType::Challenge;
}

}  // namespace

void BlasphemyFlagstone::SetGod(Tables::GodType godType) {
    m_CfgData = Table().FlagstoneByGodType.Find(godType);
    // The empty list drops wishes that were drawn for an earlier god.
    StoneInfo = {godType, {}};
    Wear(IsInChallenge() && !CurrentRoom()->IsCompleted ? PetrifactionMaterial : DissolveMaterial);
}

void BlasphemyFlagstone::Wear(const Engine::Ref<Engine::Material>& material) {
    if (TargetMeshRenderer && material) TargetMeshRenderer->SetMaterials({material});
}

void BlasphemyFlagstone::OnTriggered() {
    InteractiveObject::OnTriggered();
    SystemController::BISystem->SendGameEvent(IsInChallenge() ? GameEventType::FirstChallangeLevelTuneActive
                                                              : GameEventType::FirstRuneActive);
}

void BlasphemyFlagstone::InvokeInteractiveEvent() {
    if (CurrentRoom() == nullptr) return;
    SystemController::BISystem->SendGameEvent(IsInChallenge() ? GameEventType::FirstChallangeLevelTuneInteract
                                                              : GameEventType::FirstRuneInteract);
    // The completion check tells the use before the fight from the one after it, which falls
    // through to the wishes.
    if (IsInChallenge() && !CurrentRoom()->IsCompleted) return BeginChallenge();
    GameDataHandleSystem& rules = *SystemController::GameDataHandleSystem;
    const auto draw = [&] { StoneInfo.Wishes = rules.GodWish.GetGodWishes(StoneInfo.GodType); };
    // When the draw fails, the stone isn't noted as acquired and no screen opens without wishes.
    if (!Engine::Guard::Run(draw)) return GiveUp();
    rules.GamePlay.OnFlagstoneAcquire(FlagstoneID());
    OpenScreen(ViewFactory::ViewId::AbilityChoose, &IFlagstoneScreen::SetFlagstoneInfo);
}

void BlasphemyFlagstone::BeginChallenge() {
    // The collider stays off for the whole fight, so the exit of the hero is reported by hand in
    // the same step.
    if (Collider() != nullptr) Collider()->SetEnabled(false);
    SystemController::InteractiveObjectSystem->OnObjectTriggerExit(*this);
    Engine::StartRoutine(*this, Turn(Alive, Petrified, true));
    CurrentRoom()->StartGenerateMonster(true);
    EventDispatcher<GameEvent::LevelCompleted>::AddListener(
        Engine::Bind<&BlasphemyFlagstone::OnLevelRoomCompleted>(*this));
    // Leaves the stone usable for the wishes once OnLevelRoomCompleted has switched the collider
    // on again.
    IsInteractiveDisable = false;
    SystemController::AudioSystem->Play2DSound("AU_ChallengeLevel_Warn");
}

void BlasphemyFlagstone::OnLevelRoomCompleted(const GameEvent::LevelCompleted&) {
    if (Collider() != nullptr) Collider()->SetEnabled(true);
    Engine::StartRoutine(*this, Turn(Petrified, Alive, false));
    EventDispatcher<GameEvent::LevelCompleted>::RemoveListener(
        Engine::Bind<&BlasphemyFlagstone::OnLevelRoomCompleted>(*this));
}

// Fades the stone's material to petrified, or back.
Engine::Routine BlasphemyFlagstone::Turn(float from, float to, bool isStone) {
    const float begin = Engine::Time::Now();
    // The test sees the time of the previous frame, so the last round runs past the duration and
    // the clamp lands exactly on `to`. Reviving over 1 second from -0.03 to -1.4, the cutoff is
    // -0.715 after 0.5 seconds.
    for (float passed = 0; passed <= m_StoneTurningDurationTime; co_yield Engine::Wait::Frame()) {
        passed = Engine::Time::Now() - begin;
        // The renderer can disappear while the routine waits for a frame.
        if (!TargetMeshRenderer) co_return;
        const float progress = Engine::Lerp(from, to, Engine::Clamp01(passed / m_StoneTurningDurationTime));
        for (const auto& material : TargetMeshRenderer->Materials())
            material->Set(ShaderDefine::CutoffProgress, progress);
    }
    if (!isStone) Wear(DissolveMaterial);
}

void BlasphemyFlagstone::OnDestroy() {
    RewardObject::OnDestroy();
    // Needed for a stone that is destroyed in the middle of its challenge.
    EventDispatcher<GameEvent::LevelCompleted>::RemoveListener(
        Engine::Bind<&BlasphemyFlagstone::OnLevelRoomCompleted>(*this));
}

}  // namespace Ashvane
