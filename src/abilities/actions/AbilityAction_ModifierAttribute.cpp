/*
 * Adds an amount to one attribute of the actor that owns the ability. The amount is evaluated
 * against the ability's variables at each invocation, so the same action can add different amounts
 * over time. Nothing is recorded here that could take the addition back later.
 */
#include "abilities/IAbilityBehaviour.h"
#include "abilities/actions/AbilityAction.h"
#include "actors/Actor.h"
#include "actors/DescribeAttributeType.h"
#include "engine/data/Kinds.h"
#include "variables/DescribeVariables.h"

namespace Ashvane {

// Changes an attribute of the owner permanently.
class AbilityAction_ModifierAttribute : public AbilityAction {
public:
    AttributeType Attribute{};
    Variable AttributeModifier = 0;  // added to the attribute

    void Invoke(IAbilityBehaviour& behaviour, Engine::Tracked* target) const override;
};

DESCRIBE(AbilityAction_ModifierAttribute, (), Attribute, AttributeModifier);

CONTENT_KIND(AbilityAction, AbilityAction_ModifierAttribute);

void AbilityAction_ModifierAttribute::Invoke(IAbilityBehaviour& behaviour, Engine::Tracked*) const {
    auto* const actor = behaviour.OwnerAs<Actor>();
    // Without an owning actor the action does nothing.
    if (actor != nullptr) actor->AddToAttribute(Attribute, AttributeModifier.FloatValue(behaviour.Variables()));
}

}  // namespace Ashvane
