/*
 * Provides the asset kind of a chargeable skill and the pooled behaviour that stands for it while
 * it is held. The behaviour fulfils the skill interfaces without acting: commands have no effect
 * and permission to end is always given.
 */
#include "abilities/kinds/Ability_ChargeableSkill.h"

#include "abilities/kinds/DescribeAbilityKinds.h"
#include "abilities/kinds/IAbilityOfSkill.h"
#include "core/pools/ObjectPool.h"

DESCRIBE(Ashvane::Ability_ChargeableSkill, (Ashvane::AbilityAsset), EndBy);

namespace Ashvane {

CONTENT_KIND(Engine::Asset, Ability_ChargeableSkill);

// Adds no state of its own, so there is nothing to reset between two uses from the pool.
class AbilityBehaviour_ChargeableSkill : public AbilityBehaviour,
                                         public IAbilityOfSkill,
                                         public IAbilityOfChargeableSkill {
public:
    void OnAcquire() override {}
    void OnDeprive() override {}

    void Begin() override {}
    void Interrupt() override {}
    void Cast() override {}
    // These three don't hold the skill back, so any limit on ending it early has to be kept by the
    // caller.
    bool CanEndByDashNow() const override { return true; }
    bool CanEndByOtherSkillNow() const override { return true; }
    bool CanEndByMoveNow() const override { return true; }

protected:
    void ReturnToPool() override { ObjectPool<AbilityBehaviour_ChargeableSkill>::Release(this); }
};

AbilityBehaviour& Ability_ChargeableSkill::TakeBehaviour() const {
    return ObjectPool<AbilityBehaviour_ChargeableSkill>::Get();
}

}  // namespace Ashvane
