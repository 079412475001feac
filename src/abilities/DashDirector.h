#pragma once

#include "abilities/AbilityHandler.h"
#include "actors/Fwd.h"

namespace Ashvane {

// How the hero dashes.
class DashDirector {
public:
    explicit DashDirector(PlayerActor&) {}

    int MaxCount = 0;

    void Initialize(bool canTriggerByHold, int abilityID, int maxCount) { MaxCount = maxCount; }
    void Clear() {}

    bool IsDashing() const { return false; }
    const AbilityHandler& Ability() const { return m_Ability; }

private:
    AbilityHandler m_Ability;
};

}  // namespace Ashvane
