#include "combat/CombatKinds.h"

#include "combat/damage/DamageTaker.h"
#include "combat/damage/DescribeDamageSettings.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

void AddCombatKinds() {
    using Engine::Asset;
    using Engine::Component;
    using Engine::Kinds;
    Kinds<Asset>::Add<DamageSettings>("DamageSettings");
    Kinds<Component>::Add<DamageTaker>("DamageTaker");
}

}  // namespace Ashvane
