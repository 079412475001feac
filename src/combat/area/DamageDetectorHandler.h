#pragma once

#include "combat/DamageSystem.h"
#include "combat/Fwd.h"
#include "combat/area/DamageDetector.h"
#include "combat/area/DamageDetectorOrder.h"
#include "combat/area/DamageDetectorPreviewer.h"
#include "combat/damage/TargetChecker.h"
#include "core/events/NiceDelegate.h"
#include "core/pools/IPoolDisposable.h"
#include "core/time/Timer.h"
#include "core/time/TransformFollower.h"
#include "effects/Fwd.h"
#include "engine/loop/Pending.h"

namespace Ashvane {

// An area hit while it lasts; then it goes back to its pool, so keep it as a `Lease`. It hurts everybody once.
class DamageDetectorHandler : public Engine::Tracked,
                              public IPoolDisposable,
                              public ITimerUpdateListener,
                              public ITimerEndListener {
public:
    // By `DamageSystem::ActiveDamageDetector`. Should the detector end, with the asset that holds it, so does this.
    void Active(const DamageDetectorOrder& order, const DamageDetector& detector,
                DamageSystem::OnMadeDamage onMadeDamage);
    void DeActive() { m_Timer.Stop(true); }  // ends it now

    bool IsInDetector(const CheckBoxUtility::Circle& target) const;
    bool IsInDetector(float x, float z, float radius) const { return IsInDetector({{x, z}, radius}); }

    NiceDelegate<> EndEvent;

    void OnUpdate() override;
    void OnEnd() override;
    void Dispose() override;

private:
    float RangeScale() const;
    bool Reaches(const DamageTaker& target) const;
    void Strike(const DamageTaker& target);
    static Engine::Pending<> ShowEffect(Engine::Lease<DamageDetectorHandler> areaHit);
    void TakeEffect(VFXInstance& effect);
    void ReleaseEffect();
    void Preview();

    TargetChecker m_TargetChecker;
    Engine::Ref<const DamageDetector> m_Detector;  // none in the pool
    Timer m_Timer{*this, TimerUpdater::Update, Timer::MinDuration};
    DamageDetectorOrder m_Order;
    DamageSystem::OnMadeDamage m_OnMadeDamage;
    Engine::Lease<VFXInstance> m_VFX;
    bool m_KeepsVFX = false;  // the effect ends by itself
    Engine::Lease<TransformFollower> m_VFXFollower;
    DamageDetectorPreviewer::Agent m_Preview;  // for developers
};

}  // namespace Ashvane
