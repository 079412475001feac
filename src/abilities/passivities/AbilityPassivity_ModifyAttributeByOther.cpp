/*
 * Raises one attribute of the owner in proportion to another while an ability is held. The effect
 * names the attribute to change through Modify, and Addition computes the amount from the share
 * and the source attribute.
 */
#include "abilities/passivities/AbilityPassivity.h"
#include "abilities/passivities/AttributeEffect.h"
#include "actors/DescribeAttributeType.h"
#include "engine/data/Kinds.h"
#include "variables/DescribeVariables.h"

namespace Ashvane {

// Adds a share of one attribute of the owner to another one.
class AbilityPassivity_ModifyAttributeByOther : public AbilityPassivity {
public:
    AttributeType ModifyAttribute{}, SourceAttribute{};
    Variable ConversionRote = 0;  // the share

    void Enable(IAbilityBehaviour& behaviour) const override;

private:
    class Effect;
};

DESCRIBE(AbilityPassivity_ModifyAttributeByOther, (), ModifyAttribute, SourceAttribute, ConversionRote);

CONTENT_KIND(AbilityPassivity, AbilityPassivity_ModifyAttributeByOther);

class AbilityPassivity_ModifyAttributeByOther::Effect : public AttributeEffect {
public:
    void Begin(const AbilityPassivity_ModifyAttributeByOther& passivity, Actor& owner) {
        // Addition needs this pointer, so it is set before Modify.
        m_Passivity = &passivity;
        Modify(owner, passivity.ModifyAttribute);
    }

protected:
    float Addition() const override {
        // A share of 0.2 and a source value of 50 give an addition of 10. Both are read at each
        // call, so a later call sees a changed source.
        return m_Passivity->ConversionRote.FloatValue(Ability().Variables()) *
               Owner().Attribute().GetValue(m_Passivity->SourceAttribute);
    }

private:
    const AbilityPassivity_ModifyAttributeByOther* m_Passivity = nullptr;
};

void AbilityPassivity_ModifyAttributeByOther::Enable(IAbilityBehaviour& behaviour) const {
    auto* const owner = behaviour.OwnerAs<Actor>();
    if (owner != nullptr) PassivityEffect::For<Effect>(behaviour).Begin(*this, *owner);
}

}  // namespace Ashvane
