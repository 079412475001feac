#pragma once

#include "combat/Fwd.h"
#include "combat/damage/DamageEnumerations.h"

namespace Ashvane {

// Finds out which targets a hit may strike.
class TargetDetect {
public:
    static constexpr bool HasTarget(TargetFilter filter, TargetFilter target) { return HasAll(filter, target); }
    // As a mask of layers. Hits of the hero also reach bullets, which decide themselves whether they react.
    static int GetTargetLayer(const IDamageMaker& maker, TargetFilter filter);
    static bool IsTargetValid(const IDamageMaker& damageMaker, const IDamageTaker& damageTaker, TargetFilter filter);
    static bool IsPlayer(const IDamageTaker* damageTaker);
};

}  // namespace Ashvane
