/*
 * Lets one ability raise a variable of its owner's other abilities. Enable takes a pooled Effect
 * and Begin spreads it; from then on each reading of the variable in a changed ability asks
 * Addition for the amount. The Effect keeps a pointer to the passivity, which therefore has to
 * outlive it.
 */
#include "abilities/AbilityUtility.h"
#include "abilities/DescribeAbilities.h"
#include "abilities/passivities/AbilityPassivity.h"
#include "abilities/passivities/VariableEffect.h"
#include "engine/data/Kinds.h"
#include "variables/DescribeVariables.h"

namespace Ashvane {

// Adds to a variable of the owner's other abilities.
class AbilityPassivity_ModifyVariable : public AbilityPassivity {
public:
    std::vector<AbilityTag> TargetAbility;  // abilities that fit at least one of these
    std::string VariableName;
    Variable ModifyVariableValue = 0;

    void Enable(IAbilityBehaviour& behaviour) const override;

private:
    class Effect;
};

DESCRIBE(AbilityPassivity_ModifyVariable, (), TargetAbility, VariableName, ModifyVariableValue);

CONTENT_KIND(AbilityPassivity, AbilityPassivity_ModifyVariable);

class AbilityPassivity_ModifyVariable::Effect : public VariableEffect {
public:
    void Begin(const AbilityPassivity_ModifyVariable& passivity) {
        // Must be set before Spread, which calls Concerns and VariableName at once, and both read
        // it.
        m_Passivity = &passivity;
        Spread();
    }

protected:
    std::string_view VariableName() const override { return m_Passivity->VariableName; }
    // Worked out with the variables of the ability that has the passivity, not those of the
    // ability being changed.
    float Addition() const override { return m_Passivity->ModifyVariableValue.FloatValue(Ability().Variables()); }
    bool Concerns(IAbilityBehaviour& other) const override {
        return VariableEffect::Concerns(other) && AbilityUtility::IsValid(m_Passivity->TargetAbility, other);
    }

private:
    const AbilityPassivity_ModifyVariable* m_Passivity = nullptr;
};

void AbilityPassivity_ModifyVariable::Enable(IAbilityBehaviour& behaviour) const {
    PassivityEffect::For<Effect>(behaviour).Begin(*this);
}

}  // namespace Ashvane
