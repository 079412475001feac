/*
 * Runs a skill along the course of its timer. `Begin` starts the timer and shows the skill on the
 * actor, and each update compares the previous time with the current one to find the signals and
 * actions that have come due. The end undoes root motion and the override layer and then sends the
 * end signal. Since signals and actions may change the skill while an update is under way, the
 * update keeps checking that it still belongs to the same run.
 */
#include "abilities/kinds/AbilityBehaviour_InitiativeSkill.h"

#include <utility>

#include "actors/Actor.h"
#include "actors/AnimationDefinition.h"
#include "actors/AnimatorDirector.h"
#include "actors/FlashDirector.h"
#include "combat/area/DamageDetectorHandler.h"
#include "core/pools/ObjectPool.h"
#include "core/pools/Pinned.h"

namespace Ashvane {

namespace {

// The range excludes `before` and includes `now`, so successive updates neither miss a moment nor
// hit it twice. A moment of 0.5 passes in the step from 0.48 to 0.52, but not in the next one from
// 0.52 to 0.56.
bool Passes(float moment, float before, float now) { return before < moment && moment <= now; }

}  // namespace

AbilityBehaviour& Ability_InitiativeSkill::TakeBehaviour() const {
    return ObjectPool<AbilityBehaviour_InitiativeSkill>::Get();
}

void AbilityBehaviour_InitiativeSkill::ReturnToPool() { ObjectPool<AbilityBehaviour_InitiativeSkill>::Release(this); }

void AbilityBehaviour_InitiativeSkill::Begin() {
    const float speed = Asset().SkillSpeed.FloatValue(Variables());
    // A value below zero lets a moment at 0 pass in the first update, even if the timer still
    // reads 0 then.
    m_PreviousTimer = -1;
    m_Timer.SetDuration(Asset().Duration);
    m_Timer.SetTimeScale(speed);
    m_Timer.Start();
    if (auto* const actor = OwnerAs<Actor>()) ShowOn(*actor, speed);
}

void AbilityBehaviour_InitiativeSkill::ShowOn(Actor& actor, float speed) {
    // The flag ensures that a skill begun again before its end enables root motion only once, to
    // match the single disable in `StopRootMotion`.
    if (Asset().EnableRootMotion && !std::exchange(m_MovesActor, true)) actor.EnableRootMotion();
    actor.Animator().Play(Asset().State, speed);
    if (Asset().IsOverrideState) actor.Animator().EnableOverrideLayer();
    if (Asset().UseFlash) actor.FlashDirector().Flash(Asset().FlashCurve, FlashDirector::FlashType::Attack);
}

void AbilityBehaviour_InitiativeSkill::StopRootMotion() {
    auto* const actor = OwnerAs<Actor>();
    if (std::exchange(m_MovesActor, false) && actor != nullptr) actor->DisableRootMotion();
}

bool AbilityBehaviour_InitiativeSkill::CanEndNow(const OverrideEnd& end) const {
    // With an acting end of 0.8 and an enabled override of 0.3, the skill can be ended from 0.3
    // on; with the override disabled, from 0.8 on.
    return (end.Enable ? end.OverrideTime : Asset().ActingTime.y) <= m_Timer.Time();
}

// The signals and actions may interrupt the skill, begin it anew or deprive it.
void AbilityBehaviour_InitiativeSkill::OnUpdate() {
    // Keeps hold of this pooled object until the update returns, because the members are still
    // read after an action has deprived the skill.
    const Pinned<AbilityBehaviour_InitiativeSkill> self = this;
    const float now = m_Timer.Time();
    const float before = std::exchange(m_PreviousTimer, now);
    // A stopped timer means that the skill is over. A changed previous time means that `Begin` has
    // reset it to -1, and the remaining moments of this pass belong to the old run.
    const auto goesOn = [&] { return m_Timer.IsTicking() && m_PreviousTimer == now; };
    const Engine::Vector2 acting = Asset().ActingTime;
    if (Passes(acting.x, before, now)) {
        ProcessSignal(AbilitySignal::SkillActingBegin);
    } else if (Passes(acting.y, before, now)) {
        ProcessSignal(AbilitySignal::SkillActingEnd);
    }
    for (const TimeMomentAction& moment : Asset().MomentActions) {
        // Checked before every moment, because the signals above or the action before it may have
        // ended or restarted the skill.
        if (!goesOn()) return;
        const bool due = moment.Action != nullptr && Passes(moment.AtTimeMoment, before, now);
        if (due) ProcessAction(*moment.Action, nullptr);
    }
}

void AbilityBehaviour_InitiativeSkill::OnEnd() {
    StopRootMotion();
    auto* const actor = OwnerAs<Actor>();
    if (actor != nullptr && Asset().IsOverrideState) {
        actor->Animator().DisableOverrideLayer();
        actor->Animator().Play(AnimationDefinition::State::OverrideEmpty);
    }
    ProcessSignal(AbilitySignal::SkillEnd);  // last, because listeners may begin the next skill
}

void AbilityBehaviour_InitiativeSkill::OnDeprive() {
    m_Timer.Stop(false);
    // `OnEnd` calls this too. The flag is cleared by the first call, so a second one does nothing.
    StopRootMotion();
    m_DamageDetector = nullptr;
}

void AbilityBehaviour_InitiativeSkill::SetDamageDetector(DamageDetectorHandler& detector) {
    m_DamageDetector = &detector;
}

bool AbilityBehaviour_InitiativeSkill::IsInDamageDetector(float x, float z, float radius) const {
    return m_DamageDetector && m_DamageDetector->IsInDetector(x, z, radius);
}

}  // namespace Ashvane
