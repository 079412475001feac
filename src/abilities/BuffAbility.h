#pragma once

#include "abilities/AbilityHandler.h"
#include "abilities/AbilityTag.h"
#include "data/rows/Buff.h"

namespace Ashvane {

// A state that an ability has put on somebody: its row and the ability that does what it says.
class BuffAbility {
public:
    explicit BuffAbility(int id);  // without its ability

    int ID = 0;

    bool IsValid() const { return m_Configuration != nullptr; }
    const Tables::Buff* Configuration() const { return m_Configuration; }
    const AbilityHandler& Ability() const { return m_Ability; }
    bool IsAlive() const { return m_Ability.IsValid(); }

    AbilityTag Tag() const { return m_Ability.Tag(); }  // of skill and god as the ability that has given it
    float Duration() const { return m_Ability.GetBuffDuration(); }
    float BasicDuration() const { return m_Ability.GetBuffBasicDuration(); }
    float NormalizedTime() const { return m_Ability.GetBuffNormalizedTime(); }

    // Runs among the abilities of whoever has it, hurts in the name of who has given it, and starts with what that
    // ability declares, too.
    void Acquire(AbilityDirector& abilityDirector, IAbilityBehaviour& sourceAbility);
    void Deprive() { m_Ability.Deprive(); }

    // When it is given again.
    void OverlayDuration() const { m_Ability.SetBuffDuration(Duration() + BasicDuration()); }
    void OverlayLevel() const { m_Ability.SetBuffDuration(BasicDuration()); }  // its time goes on

private:
    const Tables::Buff* m_Configuration = nullptr;
    AbilityHandler m_Ability;
};

}  // namespace Ashvane
