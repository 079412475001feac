#pragma once

#include <optional>
#include <string_view>

#include "abilities/AbilityEnumerations.h"
#include "abilities/Fwd.h"
#include "combat/Fwd.h"
#include "engine/base/Curve.h"
#include "engine/base/Listener.h"
#include "engine/base/Ref.h"

namespace Ashvane {

// Names one running ability, or none, for everybody who holds one. Without an ability, and for one of another kind,
// every question has a neutral answer and every order does nothing.
class AbilityHandler {
public:
    static const AbilityHandler Empty;

    AbilityHandler() = default;
    explicit AbilityHandler(IAbilityBehaviour* ability);

    bool IsValid() const;                                           // it has been made, and not yet deprived
    IAbilityBehaviour* Ability() const { return m_Ability.Get(); }  // also while work of it goes on after its end
    int ID() const;
    AbilityTag Tag() const;

    void Acquire() const;
    void Deprive();

    void RegisterSignal(AbilitySignal signal, const Engine::Listener<>& callback) const;
    void UnRegisterSignal(AbilitySignal signal, const Engine::Listener<>& callback) const;

    // By exact name; see `VariableContainer`.
    bool GetVariable(std::string_view name, float& value, float fallbackValue = 0) const;
    bool GetSourceVariable(std::string_view name, float& value, float fallbackValue = 0) const;
    bool SetVariable(std::string_view name, float value) const;
    void CopyVariableValueFrom(const VariableContainer& source) const;
    void CopyVariableReferenceFrom(const VariableContainer& source) const;

    // Skills.
    void BeginSkill() const;
    void InterruptSkill() const;
    void CastSkill() const;  // lets a charged one go
    bool IsChargeableSkill() const;
    SkillEndBy GetSkillEndBy() const;
    bool CanEndByDashNow() const;
    bool CanEndByOtherSkillNow() const;
    bool CanEndByMoveNow() const;
    float GetSkillPrepareTime() const;  // the acting times, multiplied by the duration
    float GetSkillActingTime() const;
    bool IsInDamageDetector(const IDamageTaker& target) const;  // he stands in the area that it strikes now

    struct SkillSmoothCurve {  // the asset's own
        const Engine::Curve *Move, *Stop;
    };
    std::optional<SkillSmoothCurve> GetSkillSmoothCurve() const;

    struct AutoDetectTargetParams {
        float Angle = 0, Distance = 0, NearDistance = 0;  // degrees, metres
        bool AutoTargetFallback360 = false;
    };
    std::optional<AutoDetectTargetParams> GetAutoDetectTargetParams() const;

    // Abilities that last for a time, in seconds.
    float GetBuffNormalizedTime() const;
    float GetBuffBasicDuration() const;  // as it was when acquired
    float GetBuffDuration() const;
    void SetBuffDuration(float duration) const;

private:
    Engine::Lease<IAbilityBehaviour> m_Ability;
};

}  // namespace Ashvane
