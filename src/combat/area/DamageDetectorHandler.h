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

// A running area hit. It hits each target once, then returns to its pool, so keep it as a `Lease`.
class DamageDetectorHandler : public Engine::Tracked,
                              public IPoolDisposable,
                              public ITimerUpdateListener,
                              public ITimerEndListener {
public:
    // Called by `DamageSystem::ActiveDamageDetector`. The area hit also ends when `detector` is destroyed with its
    // asset.
    void Active(const DamageDetectorOrder& order, const DamageDetector& detector,
                DamageSystem::OnMadeDamage onMadeDamage);
    void DeActive() { m_Timer.Stop(true); }  // ends the area hit now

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
    Engine::Ref<const DamageDetector> m_Detector;  // nullptr while pooled
    Timer m_Timer{*this, TimerUpdater::Update, Timer::MinDuration};
    DamageDetectorOrder m_Order;
    DamageSystem::OnMadeDamage m_OnMadeDamage;
    Engine::Lease<VFXInstance> m_VFX;
    bool m_KeepsVFX = false;  // the effect isn't released with the area hit
    Engine::Lease<TransformFollower> m_VFXFollower;
    DamageDetectorPreviewer::Agent m_Preview;  // drawing for developers
};

}  // namespace Ashvane
