/*
 * Changes one attribute of the owner by an authored amount while an ability is held. The effect
 * hands the attribute to its base class through Modify and supplies the amount in Addition.
 */
#include "abilities/passivities/AbilityPassivity.h"
#include "abilities/passivities/AttributeEffect.h"
#include "actors/DescribeAttributeType.h"
#include "engine/data/Kinds.h"
#include "variables/DescribeVariables.h"

namespace Ashvane {

// Adds to an attribute of the owner.
class AbilityPassivity_ModifyAttribute : public AbilityPassivity {
public:
    AttributeType Attribute{};
    Variable AttributeModifier = 0;

    void Enable(IAbilityBehaviour& behaviour) const override;

private:
    class Effect;
};

DESCRIBE(AbilityPassivity_ModifyAttribute, (), Attribute, AttributeModifier);

CONTENT_KIND(AbilityPassivity, AbilityPassivity_ModifyAttribute);

class AbilityPassivity_ModifyAttribute::Effect : public AttributeEffect {
public:
    void Begin(const AbilityPassivity_ModifyAttribute& passivity, Actor& owner) {
        // Must come before Modify, because Addition reads the passivity through this pointer.
        m_Passivity = &passivity;
        Modify(owner, passivity.Attribute);
    }

protected:
    // Worked out anew on each call with the variables of the running ability, so abilities that
    // share the asset can have different amounts.
    float Addition() const override { return m_Passivity->AttributeModifier.FloatValue(Ability().Variables()); }

private:
    const AbilityPassivity_ModifyAttribute* m_Passivity = nullptr;
};

void AbilityPassivity_ModifyAttribute::Enable(IAbilityBehaviour& behaviour) const {
    auto* const owner = behaviour.OwnerAs<Actor>();
    if (owner != nullptr) PassivityEffect::For<Effect>(behaviour).Begin(*this, *owner);
}

}  // namespace Ashvane
