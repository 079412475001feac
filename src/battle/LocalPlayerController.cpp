/*
 * Drives the hero's state machine from two sides: the hero's events force a state, and the Try
 * methods enter one when input asks for it. Attacks end in BeginAbility, which checks the input,
 * asks the SkillDirector to begin the skill and changes the state only if that succeeds. Dash and
 * godlike skill follow the same order with directors of their own. Attacks on foot and during a
 * dash share the combo's index and end time, so a combo can go on through a dash.
 */
#include "battle/LocalPlayerController.h"

#include <algorithm>

#include "abilities/AbilityTag.h"
#include "abilities/DashDirector.h"
#include "abilities/GodlikeDirector.h"
#include "abilities/SkillDirector.h"
#include "battle/LocalPlayerSystem.h"
#include "core/systems/SystemController.h"
#include "core/time/MonoManager.h"
#include "data/DataTableSystem.h"
#include "engine/loop/Time.h"
#include "kit/bridge/BISystem.h"

namespace Ashvane {

using Engine::Bind;
using Tables::SkillType;

// The hero's events are bound through m_Listeners, which CustomDestroy ends. The frame update
// isn't part of that group.
void LocalPlayerController::Init() {
    m_Owner->OnBornBegin += m_Listeners.Bind<&LocalPlayerController::OnBorn>(*this);
    m_Owner->OnHurtBegin += m_Listeners.Bind<&LocalPlayerController::OnHurt>(*this);
    m_Owner->OnReBornBegin += m_Listeners.Bind<&LocalPlayerController::OnReborn>(*this);
    m_Owner->OnDeadAnimationBegin += m_Listeners.Bind<&LocalPlayerController::OnDeadBegin>(*this);
    MonoManager::Instance().RegisterUpdate(Bind<&LocalPlayerController::Update>(*this));
}

void LocalPlayerController::Update() {
    if (CurrentState() != nullptr) CurrentState()->OnUpdate();
}

LocalPlayerInput& LocalPlayerController::Input() const { return SystemController::LocalPlayerSystem->Input(); }

bool LocalPlayerController::VerifyInput(InputType inputType, InputState inputState) const {
    return Input().VerifyInput(inputType, inputState);
}

bool LocalPlayerController::AnyInput() const { return Input().AnyInput(); }

// Begins no skill itself. A skill that is still preparing doesn't count, only one that is acting.
bool LocalPlayerController::FollowAbility() {
    if (m_Owner->SkillDirector().CurrentStage() != SkillStage::Acting) return false;
    EnterAbility(false);
    return true;
}

void LocalPlayerController::EnterAbility(bool smooth) {
    // Set before the change, because the one state object is reused and still holds the value of
    // its last use.
    m_AbilityState.EnableSmooth = smooth;
    ChangeState(&m_AbilityState);
}

namespace {

InputState Pressed(bool includeHold) { return includeHold ? InputState::Down | InputState::Hold : InputState::Down; }

void Tell(GameEventType event) { SystemController::BISystem->SendGameEvent(event); }

}  // namespace

bool LocalPlayerController::TryDash() {
    if (!VerifyInput(InputType::Dash, Pressed(m_Owner->Dash().CanTriggerByHold()))) return false;
    if (!m_Owner->Dash().Dash(Input().Direction())) return false;
    Tell(GameEventType::FirstSprint);
    // Read after the dash has begun: if the current skill is a special attack, the dash counts as
    // a sprint special, too.
    const SkillAbility& skill = m_Owner->SkillDirector().CurrentSkill();
    if (skill.Ability().Tag().SkillType() == SkillType::SpecialAttack) Tell(GameEventType::FirstSprintSpecial);
    ChangeState(&m_DashState);
    return true;
}

// Stops at the first success, so one call begins at most one skill, and the normal attack has
// precedence.
bool LocalPlayerController::TryAbility(bool canEnterSameAbility) {
    return TryNormalAttack(canEnterSameAbility) || TrySpecialAttack(canEnterSameAbility) ||
           TryGodlike(canEnterSameAbility);
}

bool LocalPlayerController::TryNormalAttack(bool canEnterSameAbility) {
    const std::vector<SkillAbility>& attacks = m_Owner->NormalAttacks;
    const SkillDirector& skills = m_Owner->SkillDirector();
    const bool isPreparing = skills.CurrentStage() == SkillStage::Preparing;
    // Returns before any input is read, so a press made while a normal attack prepares stays
    // cached and can still begin the next one. The test for an empty list also protects the index
    // and `back()` below.
    if (attacks.empty() || (isPreparing && std::ranges::count(attacks, skills.CurrentSkill()) > 0)) return false;
    // Has to precede ContinueCombo, which doesn't check the index. With three attacks the index
    // runs 0, 1, 2 and then 3, where the combo counts as closed and starts again at 0.
    if (!IsComboOpen()) m_NormalAttackComboIndex = 0;
    if (ContinueCombo(canEnterSameAbility)) return true;
    // Reached when the combo didn't go on: a button that is still held can then charge the last
    // attack. This leaves the combo's index and time as they are.
    return !isPreparing && attacks.back().Chargeable() &&
           BeginAbility(InputType::NormalAttack, InputState::Hold, attacks.back(), canEnterSameAbility);
}

// Closed before the first attack, because the end time starts at the lowest float.
bool LocalPlayerController::IsComboOpen() const {
    return Engine::Time::Now() <= m_NormalAttackComboTime + MaxComboInterval() &&
           m_NormalAttackComboIndex < int(m_Owner->NormalAttacks.size());
}

// The index must be in range. TryNormalAttack ensures this by its reset, TryDashNormalAttack by
// asking IsComboOpen.
bool LocalPlayerController::ContinueCombo(bool canEnterSameAbility) {
    const SkillAbility attack = m_Owner->NormalAttacks[std::size_t(m_NormalAttackComboIndex)];
    // The button may be held all the time. Only a new press replaces an attack that hasn't struck yet.
    const bool isPreparing = m_Owner->SkillDirector().CurrentStage() == SkillStage::Preparing;
    const InputState wanted = Pressed(m_Owner->CanNormalAttackByHold && !isPreparing);
    if (!BeginAbility(InputType::NormalAttack, wanted, attack, canEnterSameAbility)) return false;
    m_NormalAttackComboIndex++;
    // The interval counts from the end of the attack, not from the press. An attack begun at 10.0
    // that acts until 0.6, with an interval of 0.5, keeps the combo open up to 11.1.
    m_NormalAttackComboTime = Engine::Time::Now() + attack.GetActingEndTime();
    return true;
}

float LocalPlayerController::MaxComboInterval() { return Table().GetKeyValue_Global().ComboInterval; }

bool LocalPlayerController::TrySpecialAttack(bool canEnterSameAbility) {
    return BeginAbility(InputType::SpecialAttack, InputState::Down, m_Owner->SpecialAttack, canEnterSameAbility);
}

// Ignores the flag; whether the skill may begin is up to its director.
bool LocalPlayerController::TryGodlike(bool) {
    if (!VerifyInput(InputType::Godlike, InputState::Down)) return false;
    if (!m_Owner->Godlike().Begin(Input().Direction())) return false;
    EnterAbility(true);
    return true;
}

bool LocalPlayerController::TryDashAbility() { return TryDashNormalAttack() || TryDashSpecialAttack(); }

bool LocalPlayerController::TryDashNormalAttack() {
    // An open combo goes before the dash attack. The index must be above 0, because after a full
    // combo TryNormalAttack can reset it while the time is still running, and that would look like
    // an open combo.
    if (m_NormalAttackComboIndex > 0 && IsComboOpen() && ContinueCombo(false)) return true;
    return BeginAbility(InputType::NormalAttack, InputState::Down, m_Owner->DashNormalAttack, false);
}

bool LocalPlayerController::TryDashSpecialAttack() {
    return BeginAbility(InputType::SpecialAttack, InputState::Down, m_Owner->DashSpecialAttack, false);
}

bool LocalPlayerController::BeginAbility(InputType inputType, InputState inputState, const SkillAbility& ability,
                                         bool canEnterSameAbility) {
    SkillDirector& skills = m_Owner->SkillDirector();
    // Comes before the input check, so that a refused repetition leaves the press cached.
    if (!canEnterSameAbility && skills.CurrentSkill() == ability) return false;
    if (!VerifyInput(inputType, inputState)) return false;
    const Engine::Vector3 aim = ability.FixDirection(m_Owner->GetTransform(), Input().Direction());
    if (!skills.Begin(ability, aim)) return false;
    VerifyInput(InputType::NormalAttack, InputState::Down);  // uses up an earlier press, which would replace this skill
    TellFirstUse(ability);
    if (!ability.Chargeable()) return EnterAbility(true), true;
    ChangeState(&m_AbilityChargeState);
    m_AbilityChargeState.ChargingSkill = ability;
    m_AbilityChargeState.ReleaseByInput = inputType;
    return true;
}

// Sends its event at each use in spite of the name; no earlier use is remembered here.
void LocalPlayerController::TellFirstUse(const SkillAbility& ability) const {
    switch (ability.Ability().Tag().SkillType()) {
        case SkillType::NormalAttack:
            return Tell(GameEventType::FirstNormalAttack);
        case SkillType::SpecialAttack:
            Tell(GameEventType::FirstSpecialAttack);
            // A special attack out of a dash raises the same event as the skill made for dashes.
            if (m_Owner->Dash().IsDashing()) Tell(GameEventType::FirstSprintSpecial);
            return;
        case SkillType::DashNormalAttack:
            return Tell(GameEventType::FirstSprintAttack);
        case SkillType::DashSpecialAttack:
            return Tell(GameEventType::FirstSprintSpecial);
        default:
            return;
    }
}

}  // namespace Ashvane
