/*
 * Holds the steps that timed abilities put together in their own `OnAcquire`. `ReadDuration` must
 * run before `StartTimer`, which uses the stored value. The effect is loaded in the background and
 * may arrive after the ability has ended.
 */
#include "abilities/kinds/TimedAbility.h"

#include "core/systems/SystemController.h"
#include "core/time/TransformFollower.h"
#include "effects/VFXSystem.h"

namespace Ashvane {

void TimedAbility::EnablePassivity() {
    for (const auto& passivity : Asset().Passivity) passivity->Enable(*this);
}

// Evaluated anew at each acquisition; `SetDuration` later changes the timer but not this basic
// value.
float TimedAbility::ReadDuration() {
    m_BasicDuration = Asset().Duration.FloatValue(Variables());
    return m_BasicDuration;
}

void TimedAbility::StartTimer() {
    m_Timer.SetDuration(m_BasicDuration);
    m_Timer.Start();
}

void TimedAbility::OnDeprive() {
    m_Timer.Stop(false);
    SystemController::VFXSystem->Release(m_VFX.Get());
    m_VFX = nullptr;
}

void TimedAbility::ShowEffect() {
    if (!Asset().VFX.empty()) Engine::Detach(LoadEffect(this));
}

// The ability may have ended before the effect is loaded.
Engine::Pending<> TimedAbility::LoadEffect(Pinned<TimedAbility> ability) {
    VFXSystem& effects = *SystemController::VFXSystem;
    VFXInstance* const effect = co_await effects.GetInstance(ability->Asset().VFX, true);
    Engine::Transform* const owner = ability->OwnerTransform();
    // `OnDeprive` can't release an instance that had not arrived yet, so it is given back here.
    if (!ability->IsValid() || owner == nullptr) {
        effects.Release(effect);
        co_return;
    }
    ability->m_VFX = effect;
    // The effect has to last as long as the ability; `OnDeprive` releases it.
    effect->DontAutoRelease = true;
    TransformFollowerExtension::Follow(
        &effect->GetTransform(), owner,
        {.LocalPosition = ability->Asset().VFXOffset, .UpdateMode = TransformFollower::Mode::PositionAndRotation});
}

}  // namespace Ashvane
