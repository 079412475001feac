#pragma once

#include "abilities/AbilityBehaviour.h"
#include "abilities/kinds/Ability_InitiativeSkill.h"
#include "abilities/kinds/IAbilityOfSkill.h"
#include "actors/Fwd.h"
#include "core/time/Timer.h"

namespace Ashvane {

// A running `Ability_InitiativeSkill`. It is idle before `Begin` and after its end; the same object serves all uses.
class AbilityBehaviour_InitiativeSkill : public AbilityBehaviour,
                                         public IAbilityOfSkill,
                                         public ITimerUpdateListener,
                                         public ITimerEndListener {
public:
    const Ability_InitiativeSkill& Asset() const { return static_cast<const Ability_InitiativeSkill&>(AbilityAsset()); }

    void OnAcquire() override {}
    void OnDeprive() override;

    void Begin() override;
    void Interrupt() override { m_Timer.Stop(true); }
    bool CanEndByDashNow() const override { return CanEndNow(Asset().OverrideEndByDash); }
    bool CanEndByOtherSkillNow() const override { return CanEndNow(Asset().OverrideEndByOtherSkill); }
    bool CanEndByMoveNow() const override { return CanEndNow(Asset().OverrideEndByMove); }

    void SetDamageDetector(DamageDetectorHandler& detector);  // the area hit that runs now; forgotten when that ends
    bool IsInDamageDetector(float x, float z, float radius) const;

    void OnUpdate() override;
    void OnEnd() override;

protected:
    void ReturnToPool() override;

private:
    bool CanEndNow(const OverrideEnd& end) const;
    void ShowOn(Actor& actor, float speed);
    void StopRootMotion();

    Timer m_Timer{*this, TimerUpdater::Update, Timer::MinDuration};
    float m_PreviousTimer = -1;  // the timer's time at the last update; -1 after `Begin`
    bool m_MovesActor = false;   // the skill has enabled root motion
    Engine::Lease<DamageDetectorHandler> m_DamageDetector;
};

}  // namespace Ashvane
