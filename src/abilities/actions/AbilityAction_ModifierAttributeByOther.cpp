/*
 * Reads one attribute of the owning actor, multiplies it by a share and adds the product to
 * another attribute. The source is read at the moment of the call, so later changes to it don't
 * adjust what was added.
 */
#include "abilities/IAbilityBehaviour.h"
#include "abilities/actions/AbilityAction.h"
#include "actors/Actor.h"
#include "actors/DescribeAttributeType.h"
#include "engine/data/Kinds.h"
#include "variables/DescribeVariables.h"

namespace Ashvane {

// Adds a share of one attribute of the owner to another one, permanently.
class AbilityAction_ModifierAttributeByOther : public AbilityAction {
public:
    AttributeType ModifyAttribute{}, SourceAttribute{};
    Variable ConversionRote = 0;  // the share

    void Invoke(IAbilityBehaviour& behaviour, Engine::Tracked* target) const override;
};

DESCRIBE(AbilityAction_ModifierAttributeByOther, (), ModifyAttribute, SourceAttribute, ConversionRote);

CONTENT_KIND(AbilityAction, AbilityAction_ModifierAttributeByOther);

void AbilityAction_ModifierAttributeByOther::Invoke(IAbilityBehaviour& behaviour, Engine::Tracked*) const {
    auto* const actor = behaviour.OwnerAs<Actor>();
    if (actor == nullptr) return;
    const float share = ConversionRote.FloatValue(behaviour.Variables());
    // With a source value of 200 and a share of 0.1, this adds 20 to the modified attribute.
    actor->AddToAttribute(ModifyAttribute, actor->Attribute().GetValue(SourceAttribute) * share);
}

}  // namespace Ashvane
