/*
 * Forwards calls to the ability behind a handle after checking that it is still valid. Questions
 * about the running state cast the behaviour to the interface of its kind, while questions about
 * authored settings cast its asset. When the check or the cast fails, the call ends in a default
 * value or does nothing, so callers need no check of their own. Starting and ending go through the
 * ability's director.
 */
#include "abilities/AbilityHandler.h"

#include "abilities/AbilityDirector.h"
#include "abilities/AbilityTag.h"
#include "abilities/kinds/AbilityBehaviour_InitiativeSkill.h"
#include "abilities/kinds/Ability_ChargeableSkill.h"
#include "abilities/kinds/IAbilityOfBuff.h"
#include "combat/damage/IDamageTaker.h"
#include "variables/VariableContainer.h"

namespace Ashvane {

namespace {

// The ability as a `T`; none when it isn't valid or of another kind.
template <class T> T* As(const AbilityHandler& handler) {
    // The check for validity comes first, as the cast reads an object that may have gone back to
    // its pool.
    return handler.IsValid() ? dynamic_cast<T*>(handler.Ability()) : nullptr;
}

// Looks at the authored asset and not at the behaviour, so it serves settings that don't change
// while the ability runs.
template <class T> const T* AssetAs(const AbilityHandler& handler) {
    return handler.IsValid() ? dynamic_cast<const T*>(&handler.Ability()->AbilityAsset()) : nullptr;
}

}  // namespace

const AbilityHandler AbilityHandler::Empty;

AbilityHandler::AbilityHandler(IAbilityBehaviour* ability) : m_Ability(ability) {}

// Two things can fail: the lease may no longer give an object, or the object may be kept by pins
// after its release.
bool AbilityHandler::IsValid() const { return m_Ability && m_Ability->IsValid(); }
int AbilityHandler::ID() const { return IsValid() ? m_Ability->AbilityAsset().ID : 0; }
// Asks only for the object, not for validity, so the tag of an ended ability can be read while
// pins keep it from its pool.
AbilityTag AbilityHandler::Tag() const { return m_Ability ? m_Ability->Tag() : AbilityTag(); }

void AbilityHandler::Acquire() const {
    // The director is checked separately because it can be destroyed while the ability is still
    // valid.
    if (IsValid() && m_Ability->Director() != nullptr) m_Ability->Director()->Acquire(*m_Ability);
}

void AbilityHandler::Deprive() {
    if (IsValid() && m_Ability->Director() != nullptr) m_Ability->Director()->Deprive(*m_Ability);
    // Empties this handle in every case. Other handles on the same ability keep their lease, but
    // turn invalid once it is released.
    m_Ability = nullptr;
}

void AbilityHandler::RegisterSignal(AbilitySignal signal, const Engine::Listener<>& callback) const {
    // The ability drops its listeners when it is released, so nothing has to be unregistered after
    // its end.
    if (IsValid()) m_Ability->RegisterSignal(signal, callback);
}

void AbilityHandler::UnRegisterSignal(AbilitySignal signal, const Engine::Listener<>& callback) const {
    if (IsValid()) m_Ability->UnRegisterSignal(signal, callback);
}

bool AbilityHandler::GetVariable(std::string_view name, float& value, float fallbackValue) const {
    // Set before the check, so that `value` holds the fallback even when the ability is invalid
    // and the lookup is skipped.
    value = fallbackValue;
    return IsValid() && m_Ability->Variables().GetByName(name, value, fallbackValue);
}

bool AbilityHandler::GetSourceVariable(std::string_view name, float& value, float fallbackValue) const {
    value = fallbackValue;
    return IsValid() && m_Ability->Variables().GetSourceByName(name, value, fallbackValue);
}

bool AbilityHandler::SetVariable(std::string_view name, float value) const {
    return IsValid() && m_Ability->Variables().SetByName(name, value);
}

void AbilityHandler::CopyVariableValueFrom(const VariableContainer& source) const {
    if (IsValid()) m_Ability->Variables().CopyValueFrom(source);
}

void AbilityHandler::CopyVariableReferenceFrom(const VariableContainer& source) const {
    if (IsValid()) m_Ability->Variables().CopyReferenceFrom(source);
}

// Decided by the running behaviour, whereas `IsChargeableSkill` is decided by the asset.
bool AbilityHandler::IsSkill() const { return As<IAbilityOfSkill>(*this) != nullptr; }

void AbilityHandler::BeginSkill() const {
    if (auto* const skill = As<IAbilityOfSkill>(*this)) skill->Begin();
}

void AbilityHandler::InterruptSkill() const {
    if (auto* const skill = As<IAbilityOfSkill>(*this)) skill->Interrupt();
}

void AbilityHandler::CastSkill() const {
    // Asks for the chargeable interface, so a skill without it ignores the call.
    if (auto* const skill = As<IAbilityOfChargeableSkill>(*this)) skill->Cast();
}

bool AbilityHandler::IsChargeableSkill() const { return AssetAs<Ability_ChargeableSkill>(*this) != nullptr; }

SkillEndBy AbilityHandler::GetSkillEndBy() const {
    // Both asset types have their own `EndBy`, so each is tried in turn. An empty handle or
    // another type of asset gives `Auto`.
    if (const auto* const skill = AssetAs<Ability_InitiativeSkill>(*this)) return skill->EndBy;
    if (const auto* const skill = AssetAs<Ability_ChargeableSkill>(*this)) return skill->EndBy;
    return SkillEndBy::Auto;
}

bool AbilityHandler::CanEndByDashNow() const {
    const auto* const skill = As<IAbilityOfSkill>(*this);
    // False also covers the case without a skill, so it doesn't prove that a skill is running that
    // refuses to end.
    return skill != nullptr && skill->CanEndByDashNow();
}

bool AbilityHandler::CanEndByOtherSkillNow() const {
    const auto* const skill = As<IAbilityOfSkill>(*this);
    return skill != nullptr && skill->CanEndByOtherSkillNow();
}

bool AbilityHandler::CanEndByMoveNow() const {
    const auto* const skill = As<IAbilityOfSkill>(*this);
    return skill != nullptr && skill->CanEndByMoveNow();
}

float AbilityHandler::GetSkillPrepareTime() const {
    const auto* const skill = AssetAs<Ability_InitiativeSkill>(*this);
    // `ActingTime` is relative to the duration: with `x` at 0.25 and a duration of 2, the result
    // is 0.5.
    return skill != nullptr ? skill->ActingTime.x * skill->Duration : 0;
}

float AbilityHandler::GetSkillActingTime() const {
    const auto* const skill = AssetAs<Ability_InitiativeSkill>(*this);
    // `x` is not subtracted: with `ActingTime` at 0.25 and 0.6 and a duration of 2, this gives
    // 1.2, not 0.7.
    return skill != nullptr ? skill->ActingTime.y * skill->Duration : 0;
}

bool AbilityHandler::IsInDamageDetector(const IDamageTaker& target) const {
    // Needs the behaviour, not the asset, because the answer depends on what the skill is doing
    // now.
    const auto* const skill = As<AbilityBehaviour_InitiativeSkill>(*this);
    const Engine::Vector3 position = target.Position();
    // Only `x` and `z` are passed on, so the target's height plays no part; its radius does.
    return skill != nullptr && skill->IsInDamageDetector(position.x, position.z, target.Radius());
}

std::optional<AbilityHandler::SkillSmoothCurve> AbilityHandler::GetSkillSmoothCurve() const {
    const auto* const skill = AssetAs<Ability_InitiativeSkill>(*this);
    // No value also when the asset has smoothing switched off, so a caller that gets one may use
    // both curves. They are pointers into the asset, not copies.
    if (skill == nullptr || !skill->EnableSmoothStop) return std::nullopt;
    return SkillSmoothCurve{&skill->SmoothMoveCurve, &skill->SmoothStopCurve};
}

std::optional<AbilityHandler::AutoDetectTargetParams> AbilityHandler::GetAutoDetectTargetParams() const {
    const auto* const skill = AssetAs<Ability_InitiativeSkill>(*this);
    // No value means that there are no such settings, which a caller can tell apart from authored
    // angles or distances of 0.
    if (skill == nullptr) return std::nullopt;
    return AutoDetectTargetParams{skill->AutoTargetAngle, skill->AutoTargetDistance, skill->AutoTargetNearDistance,
                                  skill->AutoTargetFallback360};
}

float AbilityHandler::GetBuffNormalizedTime() const {
    const auto* const buff = As<IAbilityOfBuff>(*this);
    // Without a buff the result is 0 as well, so a caller who must know the difference has to
    // check the handle first.
    return buff != nullptr ? buff->NormalizedTime() : 0;
}

float AbilityHandler::GetBuffBasicDuration() const {
    const auto* const buff = As<IAbilityOfBuff>(*this);
    return buff != nullptr ? buff->BasicDuration() : 0;
}

float AbilityHandler::GetBuffDuration() const {
    const auto* const buff = As<IAbilityOfBuff>(*this);
    return buff != nullptr ? buff->Duration() : 0;
}

void AbilityHandler::SetBuffDuration(float duration) const {
    // The new duration goes to the running behaviour, so the shared asset and other abilities made
    // from it stay as they are.
    if (auto* const buff = As<IAbilityOfBuff>(*this)) buff->SetDuration(duration);
}

}  // namespace Ashvane
