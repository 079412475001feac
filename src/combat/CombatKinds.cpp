#include "combat/CombatKinds.h"

#include "combat/actors/DescribeActors.h"
#include "combat/actors/StateCallback.h"
#include "combat/area/DescribeDamageDetector.h"
#include "combat/bullets/BulletKinds.h"
#include "combat/damage/DamageTaker.h"
#include "combat/damage/DescribeDamageSettings.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

void AddCombatKinds() {
    using Engine::Asset;
    using Engine::Component;
    using Engine::Kinds;
    Kinds<Asset>::Add<ActorConfiguration>("ActorConfiguration");
    Kinds<Asset>::Add<DamageSettings>("DamageSettings");
    Kinds<Component>::Add<DamageTaker>("DamageTaker");
    Kinds<DamageDetector>::Add<DamageDetector_Circle>("DamageDetector_Circle");
    Kinds<DamageDetector>::Add<DamageDetector_Sector>("DamageDetector_Sector");
    Kinds<DamageDetector>::Add<DamageDetector_SectorFixAngle>("DamageDetector_SectorFixAngle");
    Kinds<DamageDetector>::Add<DamageDetector_Square>("DamageDetector_Square");
    AddBulletKinds();
    Kinds<Component>::Add<MonsterActor>("MonsterActor");
    Kinds<Component>::Add<PlayerActor>("PlayerActor");
    Kinds<Engine::StateBehaviour>::Add<StateCallback>("StateCallback");
}

}  // namespace Ashvane
