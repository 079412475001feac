#pragma once

#include "abilities/Fwd.h"

namespace Ashvane {

// Names one running ability, or none.
class AbilityHandler {
public:
    AbilityHandler() = default;
    explicit AbilityHandler(IAbilityBehaviour* ability) : m_Ability(ability) {}

    IAbilityBehaviour* Ability() const { return m_Ability; }

private:
    IAbilityBehaviour* m_Ability = nullptr;
};

}  // namespace Ashvane
