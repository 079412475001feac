/*
 * Deals one hit straight to the owner or the target, without a bullet or an area hit. The amount
 * is worked out from the ability's variables at the moment of the call.
 */
#include "abilities/AbilityTag.h"
#include "abilities/DescribeAbilities.h"
#include "abilities/IAbilityBehaviour.h"
#include "abilities/actions/AbilityAction.h"
#include "combat/DamageSystem.h"
#include "combat/damage/DescribeDamageEnumerations.h"
#include "engine/data/Kinds.h"
#include "variables/DescribeVariables.h"

namespace Ashvane {

// Damages the owner or the target at any distance.
class AbilityAction_ApplyDamage : public AbilityAction {
public:
    AbilityTarget Target = AbilityTarget::Self;
    DamageMaterial Material = DamageMaterial::None;
    Variable Damage = 0, DamagePower = 1;  // the damage is their product

    void Invoke(IAbilityBehaviour& behaviour, Engine::Tracked* target) const override;
};

DESCRIBE(AbilityAction_ApplyDamage, (), Target, Material, Damage, DamagePower);

CONTENT_KIND(AbilityAction, AbilityAction_ApplyDamage);

void AbilityAction_ApplyDamage::Invoke(IAbilityBehaviour& behaviour, Engine::Tracked* target) const {
    auto* const taker = dynamic_cast<IDamageTaker*>(Choose(Target, behaviour, target));
    IDamageMaker* const maker = behaviour.DamageMaker();
    // Covers an event without a target, an owner or maker that is destroyed by now, and things
    // that can't take damage.
    if (taker == nullptr || maker == nullptr) return;
    const VariableContainer& variables = behaviour.Variables();
    DamageInfo info{behaviour.Tag().Traits()};
    info.DamageCreator = &behaviour;
    info.DamageMaterial = Material;
    // A damage of 20 with a power of 1.5 makes 30.
    info.Damage = Damage.FloatValue(variables) * DamagePower.FloatValue(variables);
    // The hit starts at the taker itself, so the owner's position plays no part.
    info.SourcePosition = taker->HitPosition();
    DamageSystem::ApplyDamage(*maker, *taker, info);
}

}  // namespace Ashvane
