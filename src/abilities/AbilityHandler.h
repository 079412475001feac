#pragma once

#include "abilities/Fwd.h"
#include "combat/Fwd.h"

namespace Ashvane {

// Names one running ability, or none. Of none every answer is neutral.
class AbilityHandler {
public:
    AbilityHandler() = default;
    explicit AbilityHandler(IAbilityBehaviour* ability) : m_Ability(ability) {}

    IAbilityBehaviour* Ability() const { return m_Ability; }
    AbilityTag Tag() const;
    bool IsInDamageDetector(const IDamageTaker& target) const;  // he stands in the area that its skill strikes now

private:
    IAbilityBehaviour* m_Ability = nullptr;
};

}  // namespace Ashvane
