#include "abilities/AbilityUtility.h"
#include "abilities/DescribeAbilities.h"
#include "abilities/passivities/AbilityPassivity.h"
#include "abilities/passivities/OtherAbilitiesEffect.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

// Sets a mark on the hits of the owner's other abilities.
class AbilityPassivity_AddAbilityTag : public AbilityPassivity {
public:
    std::vector<AbilityTag> TargetAbility;  // abilities that fit at least one of these
    DamageTag Tag = DamageTag::None;

    void Enable(IAbilityBehaviour& behaviour) const override;

private:
    class Effect;
};

DESCRIBE(AbilityPassivity_AddAbilityTag, (), TargetAbility, Tag);

CONTENT_KIND(AbilityPassivity, AbilityPassivity_AddAbilityTag);

// Marks aren't counted: the end of this effect removes the mark, even if another ability has set it, too.
class AbilityPassivity_AddAbilityTag::Effect : public OtherAbilitiesEffect {
public:
    void Begin(const AbilityPassivity_AddAbilityTag& passivity) {
        m_Passivity = &passivity;
        Spread();
    }

protected:
    bool Concerns(IAbilityBehaviour& other) const override {
        return AbilityUtility::IsValid(m_Passivity->TargetAbility, other);
    }
    void Change(IAbilityBehaviour& other) override { other.Tag().AddTag(m_Passivity->Tag); }
    void ChangeBack(IAbilityBehaviour& other) override { other.Tag().RemoveTag(m_Passivity->Tag); }

private:
    const AbilityPassivity_AddAbilityTag* m_Passivity = nullptr;
};

void AbilityPassivity_AddAbilityTag::Enable(IAbilityBehaviour& behaviour) const {
    PassivityEffect::For<Effect>(behaviour).Begin(*this);
}

}  // namespace Ashvane
