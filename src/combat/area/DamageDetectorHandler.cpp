/*
 * Runs an area hit for as long as its timer does. Active stores the order and starts the timer,
 * whose updates compare the registered takers with the detector's current shape and strike those
 * not hit before. OnEnd raises EndEvent and gives the handler back to its pool, and Dispose drops
 * what belonged to the run. A strike may end the run from within, and an effect may arrive too
 * late, hence the repeated checks of the lease and m_Detector.
 */
#include "combat/area/DamageDetectorHandler.h"

#include <utility>

#include "combat/damage/DamageTaker.h"
#include "combat/damage/TargetDetect.h"
#include "core/helpers/EngineExtension.h"
#include "core/pools/ObjectPool.h"
#include "core/systems/SystemController.h"
#include "effects/VFXInstance.h"
#include "effects/VFXSystem.h"

namespace Ashvane {

void DamageDetectorHandler::Active(const DamageDetectorOrder& order, const DamageDetector& detector,
                                   DamageSystem::OnMadeDamage onMadeDamage) {
    m_Order = order;
    m_Detector = &detector;
    // Copied because the detector may already be destroyed when ReleaseEffect needs this.
    m_KeepsVFX = !detector.IsVFXEndWithMe;
    m_OnMadeDamage = std::move(onMadeDamage);
    m_Timer.SetDuration(detector.Duration);
    m_Timer.Start();
    if (!detector.VFX.empty()) Engine::Detach(ShowEffect(this));
}

// Evaluated anew at each use, so a change of the variable alters the shape while the area hit
// runs.
float DamageDetectorHandler::RangeScale() const { return m_Detector->DamageRangeScale.FloatValue(*m_Order.Variables); }

bool DamageDetectorHandler::IsInDetector(const CheckBoxUtility::Circle& target) const {
    if (m_Detector == nullptr || !m_Order.Transform) return false;
    return m_Detector->Detect(*m_Order.Transform, m_Timer.NormalizedTime(), RangeScale(), target);
}

bool DamageDetectorHandler::Reaches(const DamageTaker& target) const {
    const IDamageTaker* const taker = target.Taker();
    if (taker == nullptr || m_TargetChecker.Contains(target.InstanceId())) return false;
    return TargetDetect::IsTargetValid(*m_Order.DamageMaker, *taker, m_Order.TargetFilter) &&
           IsInDetector({EngineExtension::ToFloat2(target.GetTransform().Position()), taker->Radius()});
}

// A strike may remove takers from the list, and may end this area hit.
void DamageDetectorHandler::OnUpdate() {
    if (!m_Detector) return DeActive();
    if (DamageDetectorPreviewer::IsEnabled()) Preview();
    const Engine::Lease<DamageDetectorHandler> run = this;
    const auto& takers = DamageTaker::Takers();
    // Runs from the end so that a removal skips nobody still to come. If striking index 2 of three
    // takers removes two, index 1 fails the size check and index 0 is still tested.
    for (std::size_t i = takers.size(); i-- > 0 && run && m_Detector && m_Order.DamageMaker;) {
        if (i < takers.size() && Reaches(*takers[i])) Strike(*takers[i]);
    }
}

void DamageDetectorHandler::Strike(const DamageTaker& target) {
    // Noted before the damage, so even a taker that refuses this hit isn't tried again in a later
    // frame.
    m_TargetChecker.Add(target.InstanceId());
    IDamageTaker& taker = *target.Taker();
    // The ability and the listener are copied, since the hit may end this run, and Dispose then
    // resets m_Order and m_OnMadeDamage while they are still in use.
    const Pinned<IDamageCreator> ability = m_Order.Ability;
    const VariableContainer& variables = *m_Order.Variables;
    const DamageSystem::OnMadeDamage onMadeDamage = m_OnMadeDamage;
    DamageInfo info{m_Order};
    info.DamageCreator = ability.Get();
    info.DamageMaterial = m_Order.DamageMaterial;
    // For example, a Damage of 20 with a DamagePower of 1.5 gives 30.
    info.Damage = m_Detector->Damage.FloatValue(variables) * m_Detector->DamagePower.FloatValue(variables);
    info.TriggerComboKill |= ability && ability->TriggerComboKill();
    info.SourcePosition = m_Order.Transform->Position();
    DamageSystem::ApplyDamage(*m_Order.DamageMaker, taker, info, onMadeDamage);
    if (ability) ability->OnAreaHit(taker);
}

void DamageDetectorHandler::OnEnd() {
    // Comes before the release, as Dispose clears the listeners.
    EndEvent.Invoke();
    ObjectPool<DamageDetectorHandler>::Release(this);
}

void DamageDetectorHandler::Preview() {
    // The shape can move and grow, so each update replaces the drawing; without a caster the old
    // one just goes.
    if (m_Preview.img1) m_Preview.Release();
    if (!m_Order.Transform) return;
    m_Preview = DamageDetectorPreviewer::Draw(
        m_Detector->GetChecker(*m_Order.Transform, m_Timer.NormalizedTime(), RangeScale()));
}

void DamageDetectorHandler::Dispose() {
    ReleaseEffect();
    if (m_Preview.img1) m_Preview.Release();
    m_TargetChecker.Clear();
    m_Detector = nullptr;
    m_Order = {};
    m_OnMadeDamage = {};
    EndEvent.Clear();
}

// The effect may arrive after this area hit has ended, and even when the pooled handler already serves another one.
Engine::Pending<> DamageDetectorHandler::ShowEffect(Engine::Lease<DamageDetectorHandler> areaHit) {
    VFXSystem& effects = *SystemController::VFXSystem;
    // Both references are for use before the wait only, as the detector and the caster may be gone
    // after it.
    const DamageDetector& detector = *areaHit->m_Detector;
    const Engine::Transform& caster = *areaHit->m_Order.Transform;
    VFXInstance* instance = nullptr;
    if (detector.IsVFXFollow) {
        instance = co_await effects.GetInstance(detector.VFX, true);
    } else {
        instance = co_await effects.GetInstance(detector.VFX, caster.Position() + detector.VFXOffset, caster.Rotation(),
                                                areaHit->RangeScale());
    }
    // The lease fails once this run is back in the pool, m_Detector once the detector is
    // destroyed; the effect is then returned at once.
    if (areaHit && areaHit->m_Detector) {
        areaHit->TakeEffect(*instance);
    } else {
        effects.Release(instance);
    }
}

void DamageDetectorHandler::TakeEffect(VFXInstance& effect) {
    m_VFX = &effect;
    if (!m_Detector->IsVFXFollow) return;
    const Engine::Vector3 scale = Engine::Vector3{1, 1, 1} * RangeScale();
    m_VFXFollower = TransformFollowerExtension::Follow(&effect.GetTransform(), m_Order.Transform.Get(),
                                                       {.LocalPosition = m_Detector->VFXOffset,
                                                        .LocalScale = scale,
                                                        .UpdateMode = TransformFollower::Mode::PositionAndRotation});
    if (m_Detector->VFXFollowTime <= 0) return;
    // If the area hit ended early, the follower may already serve another effect; the lease keeps
    // this action from stopping it.
    Timer::DelayAction(m_Detector->VFXFollowTime, [follower = m_VFXFollower] {
        if (follower) follower->Stop();
    });
}

void DamageDetectorHandler::ReleaseEffect() {
    if (m_VFXFollower) m_VFXFollower->Stop();
    if (m_VFX && !m_KeepsVFX) SystemController::VFXSystem->Release(m_VFX.Get());
    m_VFXFollower = nullptr;
    m_VFX = nullptr;
}

}  // namespace Ashvane
