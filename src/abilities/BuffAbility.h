#pragma once

#include "abilities/AbilityHandler.h"
#include "abilities/AbilityTag.h"
#include "data/rows/Buff.h"

namespace Ashvane {

// A buff of an actor: its row and the ability that carries out what the row says.
class BuffAbility {
public:
    explicit BuffAbility(int id);  // the ability comes with `Acquire`

    int ID = 0;

    bool IsValid() const { return m_Configuration != nullptr; }
    const Tables::Buff* Configuration() const { return m_Configuration; }
    const AbilityHandler& Ability() const { return m_Ability; }
    bool IsAlive() const { return m_Ability.IsValid(); }

    AbilityTag Tag() const { return m_Ability.Tag(); }  // skill type and god of the ability that gave the buff
    float Duration() const { return m_Ability.GetBuffDuration(); }
    float BasicDuration() const { return m_Ability.GetBuffBasicDuration(); }
    float NormalizedTime() const { return m_Ability.GetBuffNormalizedTime(); }

    // The buff's ability belongs to the actor with the buff, but its damage counts as dealt by the source ability's
    // actor. Variables that both abilities declare start with the values of the source ability.
    void Acquire(AbilityDirector& abilityDirector, IAbilityBehaviour& sourceAbility);
    void Deprive() { m_Ability.Deprive(); }

    // For a buff that is given again.
    void OverlayDuration() const { m_Ability.SetBuffDuration(Duration() + BasicDuration()); }
    void OverlayLevel() const { m_Ability.SetBuffDuration(BasicDuration()); }  // the time that has passed still counts

private:
    const Tables::Buff* m_Configuration = nullptr;
    AbilityHandler m_Ability;
};

}  // namespace Ashvane
