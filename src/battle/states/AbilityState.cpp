/*
 * Runs a skill of the hero frame by frame: the director's current stage decides whether the state
 * leaves, lets another action replace the skill, or asks the skill what may end it. Entry copies
 * the skill's curves and the start direction, which the slide in later updates reads, so the skill
 * has to be current in the director before the state is entered.
 */
#include "battle/states/AbilityState.h"

#include "abilities/SkillDirector.h"
#include "actors/PlayerActor.h"
#include "battle/LocalPlayerController.h"
#include "battle/LocalPlayerInput.h"
#include "engine/loop/Time.h"

namespace Ashvane {

using Engine::Vector3;

void AbilityState::OnEnter() {
    m_SmoothTimer = 0;
    m_StartDirection = Input().Direction();
    const auto curves = m_Owner->SkillDirector().CurrentSkill().Ability().GetSkillSmoothCurve();
    EnableSmooth = EnableSmooth && curves;
    if (!EnableSmooth) return;
    m_MoveCurve = *curves->Move;
    m_StopCurve = *curves->Stop;
}

void AbilityState::OnUpdate() {
    ControllerState::OnUpdate();
    if (EnableSmooth) Smooth();
    switch (m_Owner->SkillDirector().CurrentStage()) {
        case SkillStage::Invalid:
            return m_Machine->Walk();
        case SkillStage::Preparing:
            if (!m_Machine->TryDash() && !m_Machine->TryAbility(false)) OnPreparing();
            return;
        case SkillStage::Acting:
            TryEnd();
            return;
        case SkillStage::Ending:
            if (!TryEnd()) OnEnding();
            return;
    }
}

// Softens the begin of a skill. A running hero slides on for a moment; a standing hero moves a little while the player
// gives a direction.
void AbilityState::Smooth() {
    // The choice holds for the whole slide: a hero who ran at entry follows the stop curve in the
    // old direction, even if the player steers elsewhere meanwhile.
    const bool ran = m_StartDirection != Vector3();
    const Engine::Curve& curve = ran ? m_StopCurve : m_MoveCurve;
    if (m_SmoothTimer > curve.LastTime()) return;
    const Vector3 direction = ran ? m_StartDirection : Input().Direction();
    // With a curve value of 0.5, a speed of 4 and a frame of 0.02 s, the hero moves 0.04 along the
    // direction.
    const float step = curve(m_SmoothTimer) * m_Owner->Locomotion().MovementSpeed() * Engine::Time::Delta();
    if (direction != Vector3()) m_Owner->TranslatePosition(direction * step);
    m_SmoothTimer += Engine::Time::Delta();
}

// The windows are nested: while the skill can't be ended by a dash, neither another skill nor
// walking is tried. True means that another action has taken over, so the caller leaves out
// OnEnding.
bool AbilityState::TryEnd() {
    const AbilityHandler skill = m_Owner->SkillDirector().CurrentSkill().Ability();
    const SkillEndBy endBy = skill.GetSkillEndBy();
    if (endBy == SkillEndBy::Auto || !skill.CanEndByDashNow()) return false;
    if (m_Machine->TryDash()) return true;
    if (endBy == SkillEndBy::OnlyDash || !skill.CanEndByOtherSkillNow()) return false;
    if (m_Machine->TryAbility(true)) return true;
    if (endBy == SkillEndBy::DashOrAnySkill || !skill.CanEndByMoveNow()) return false;
    if (Input().Direction() == Vector3()) return false;
    m_Owner->SkillDirector().Interrupt();
    m_Machine->Walk();
    return true;
}

}  // namespace Ashvane
