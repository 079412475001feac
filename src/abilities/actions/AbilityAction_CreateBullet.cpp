/*
 * Fills a bullet order from the authored fields and the ability's current variables and hands it
 * to the bullet system, which emits the bullets. Hits come back later through a closure, which
 * runs the authored actions on the taker and then reports the hit for the ability.
 */
#include "abilities/AbilityTag.h"
#include "abilities/DescribeAbilities.h"
#include "abilities/IAbilityBehaviour.h"
#include "abilities/actions/AbilityAction.h"
#include "combat/BulletSystem.h"
#include "combat/bullets/emission/BulletLocator.h"
#include "combat/bullets/emission/DescribeBulletEmission.h"
#include "combat/damage/DescribeDamageEnumerations.h"
#include "core/systems/SystemController.h"
#include "engine/assets/AssetReferences.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

// Emits bullets from the owner or the target.
class AbilityAction_CreateBullet : public AbilityAction {
public:
    AbilityTarget Target = AbilityTarget::Self;
    Ashvane::TargetFilter TargetFilter = Ashvane::TargetFilter::None;
    Variable PowerToPlayer = 1, RetreatSpeed = 0;  // for these and the next one see `DamageInfo`
    bool RetreatAbsolute = false;
    Variable BulletScale = 1;
    Engine::Ref<BulletDescriptor> Descriptor;
    std::unique_ptr<BulletLocator> Locator;
    BulletEmitterConfig Emitter;
    std::vector<std::unique_ptr<AbilityAction>> OnHit;  // run for each target that a bullet hits

    void Invoke(IAbilityBehaviour& behaviour, Engine::Tracked* target) const override;
};

DESCRIBE(AbilityAction_CreateBullet, (), Target, TargetFilter, PowerToPlayer, RetreatSpeed, RetreatAbsolute,
         BulletScale, Descriptor, Locator, Emitter, OnHit);

CONTENT_KIND(AbilityAction, AbilityAction_CreateBullet);

void AbilityAction_CreateBullet::Invoke(IAbilityBehaviour& behaviour, Engine::Tracked* target) const {
    Engine::Transform* const owner = behaviour.OwnerTransform();
    IDamageMaker* const maker = behaviour.DamageMaker();
    // The owner is needed even when the bullets start at the target, because the emitter takes
    // both transforms.
    if (owner == nullptr || maker == nullptr || Locator == nullptr) return;
    const auto* const component = dynamic_cast<Engine::Component*>(target);
    // Falls back to the owner if the event has no target or the target has no transform to start
    // from.
    const bool fromTarget = Target == AbilityTarget::Target && component != nullptr;
    const VariableContainer& variables = behaviour.Variables();
    BulletOrder order{behaviour.Tag().Traits()};
    // The numbers are read once here, so all bullets of this order get the same ones.
    // `order.Variables` is a pointer to the ability's container instead.
    order.PowerToPlayer = PowerToPlayer.FloatValue(variables);
    order.RetreatSpeed = RetreatSpeed.FloatValue(variables);
    order.RetreatAbsolute = RetreatAbsolute;
    order.TriggerComboKill = behaviour.TriggerComboKill();
    order.Creator = &behaviour;
    order.TargetFilter = TargetFilter;
    order.Scale = BulletScale.FloatValue(variables);
    order.Descriptor = Descriptor.Get();
    order.Variables = &behaviour.Variables();
    // Captures the action by pointer, so the asset that holds it must outlast the bullets.
    const auto hit = [this, &behaviour](IDamageTaker& taker) {  // `order.Creator` keeps the ability alive
        behaviour.ProcessAction(OnHit, dynamic_cast<Engine::Tracked*>(&taker));
        // Comes after the authored actions, and also when `OnHit` is empty, so listeners to the
        // event learn of each reported bullet hit.
        behaviour.OnAreaHit(taker);
    };
    order.OnHit = Engine::BindClosure(*SystemController::BulletSystem, hit);
    SystemController::BulletSystem->EmitManyBullets(
        *maker, *Locator, order, Emitter.ToEmitter(*owner, fromTarget ? component->GetTransform() : *owner, variables));
}

}  // namespace Ashvane
