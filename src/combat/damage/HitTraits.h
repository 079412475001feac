#pragma once

#include "combat/damage/DamageEnumerations.h"
#include "data/rows/Enumerations.h"

namespace Ashvane {

// What a hit is like. The order of a bullet or an area hit says it once, and hands it on to each hit that comes of it:
//
//     DamageInfo info{traits};
//     info.Damage = 10;
struct HitTraits {
    Ashvane::DamageType DamageType = Ashvane::DamageType::None;
    Ashvane::DamageTag DamageTag = Ashvane::DamageTag::None;
    Tables::GodType GodType = Tables::GodType::None;  // whose power it is
    float PowerToPlayer = 1;                          // factor for the hero; at 0 it can't hurt him
    float RetreatSpeed = 0;                           // of the knock-back
    bool RetreatAbsolute = false;                     // knocks back where its creator faces, not away from its source
    bool TriggerComboKill = false;                    // a kill by it counts for the slow motion
};

}  // namespace Ashvane
