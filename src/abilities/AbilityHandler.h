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

// A handle on one running ability, or on none. Without an ability, or with one of another kind, getters return their
// default and commands do nothing.
class AbilityHandler {
public:
    static const AbilityHandler Empty;

    AbilityHandler() = default;
    explicit AbilityHandler(IAbilityBehaviour* ability);

    bool IsValid() const;                                           // the ability has been created and not deprived yet
    IAbilityBehaviour* Ability() const { return m_Ability.Get(); }  // also after its end, while it is pinned
    int ID() const;
    AbilityTag Tag() const;

    void Acquire() const;
    void Deprive();

    void RegisterSignal(AbilitySignal signal, const Engine::Listener<>& callback) const;
    void UnRegisterSignal(AbilitySignal signal, const Engine::Listener<>& callback) const;

    // Variables by their exact name; see `VariableContainer`.
    bool GetVariable(std::string_view name, float& value, float fallbackValue = 0) const;
    bool GetSourceVariable(std::string_view name, float& value, float fallbackValue = 0) const;
    bool SetVariable(std::string_view name, float value) const;
    void CopyVariableValueFrom(const VariableContainer& source) const;
    void CopyVariableReferenceFrom(const VariableContainer& source) const;

    // Skills.
    bool IsSkill() const;  // false, too, when the ability's file can't be read or describes something else
    void BeginSkill() const;
    void InterruptSkill() const;
    void CastSkill() const;  // releases a charged skill
    bool IsChargeableSkill() const;
    SkillEndBy GetSkillEndBy() const;
    bool CanEndByDashNow() const;
    bool CanEndByOtherSkillNow() const;
    bool CanEndByMoveNow() const;
    float GetSkillPrepareTime() const;  // the authored acting times, multiplied by the duration
    float GetSkillActingTime() const;
    bool IsInDamageDetector(const IDamageTaker& target) const;  // inside the area that the skill strikes now

    struct SkillSmoothCurve {  // owned by the asset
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
    float GetBuffBasicDuration() const;  // the duration at the acquisition
    float GetBuffDuration() const;
    void SetBuffDuration(float duration) const;

private:
    Engine::Lease<IAbilityBehaviour> m_Ability;
};

}  // namespace Ashvane
