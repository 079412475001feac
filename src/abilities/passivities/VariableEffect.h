#pragma once

#include "abilities/passivities/Addend.h"
#include "abilities/passivities/OtherAbilitiesEffect.h"
#include "variables/VariableContainer.h"

namespace Ashvane {

// Adds to a variable of the owner's other abilities that have the same damage maker. `Addition` is called at every
// reading of the variable.
class VariableEffect : public OtherAbilitiesEffect {
protected:
    virtual std::string_view VariableName() const = 0;  // see `VariableContainer::AddModifier`
    virtual float Addition() const = 0;

    bool Concerns(IAbilityBehaviour& other) const override { return other.DamageMaker() == Ability().DamageMaker(); }
    void Change(IAbilityBehaviour& other) override {
        other.Variables().AddModifier(VariableName(), Engine::Bind<&VariableEffect::Add>(*this));
    }
    void ChangeBack(IAbilityBehaviour& other) override {
        other.Variables().RemoveModifier(VariableName(), Engine::Bind<&VariableEffect::Add>(*this));
    }

private:
    void Add(float& value) {
        value += m_Addend.Read([this] { return Addition(); });
    }

    Addend m_Addend;
};

}  // namespace Ashvane
