#pragma once

#include "combat/damage/DamageEnumerations.h"
#include "data/rows/Enumerations.h"

namespace Ashvane {

// Properties that all hits of a bullet or an area hit share. The order contains them and passes them on to each hit:
//
//     DamageInfo info{traits};
//     info.Damage = 10;
struct HitTraits {
    Ashvane::DamageType DamageType = Ashvane::DamageType::None;
    Ashvane::DamageTag DamageTag = Ashvane::DamageTag::None;
    Tables::GodType GodType = Tables::GodType::None;  // the god whose power causes the hit
    float PowerToPlayer = 1;                          // factor on the damage to the hero; with 0 the hero can't be hurt
    float RetreatSpeed = 0;                           // speed of the knock-back
    bool RetreatAbsolute = false;  // knocks back in the direction of the damage creator, not away from the hit's source
    bool TriggerComboKill = false;  // kills by this hit count for the slow motion of combo kills
};

}  // namespace Ashvane
