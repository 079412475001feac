#include "combat/bullets/BulletKinds.h"

#include "combat/bullets/DescribeBulletDescriptor.h"
#include "combat/bullets/emission/DescribeBulletEmission.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

void AddBulletKinds() {
    using Engine::Kinds;
    Kinds<Engine::Asset>::Add<BulletDescriptor>("BulletDescriptor");
    Kinds<BulletMode>::Add<BulletMode_ByCount>("BulletMode_ByCount");
    Kinds<BulletMode>::Add<BulletMode_ByTime>("BulletMode_ByTime");
    Kinds<BulletMode>::Add<BulletMode_Chain>("BulletMode_Chain");
    Kinds<BulletMode>::Add<BulletMode_Interval>("BulletMode_Interval");
    Kinds<BulletMovement>::Add<BulletMovement_FromSomewhere>("BulletMovement_FromSomewhere");
    Kinds<BulletMovement>::Add<BulletMovement_GoStraight>("BulletMovement_GoStraight");
    Kinds<BulletMovement>::Add<BulletMovement_Stay>("BulletMovement_Stay");
    Kinds<BulletTrigger>::Add<BulletTrigger_Box>("BulletTrigger_Box");
    Kinds<BulletTrigger>::Add<BulletTrigger_Sphere>("BulletTrigger_Sphere");
    Kinds<BulletFeature>::Add<BulletFeature_Gather>("BulletFeature_Gather");
    Kinds<BulletLocator>::Add<BulletLocator_AtPoint>("BulletLocator_AtPoint");
    Kinds<BulletLocator>::Add<BulletLocator_AtPointButRandomRotation>("BulletLocator_AtPointButRandomRotation");
    Kinds<BulletLocator>::Add<BulletLocator_RandomInCircle>("BulletLocator_RandomInCircle");
    Kinds<BulletLocator>::Add<BulletLocator_RandomInCircleTargetFirst>("BulletLocator_RandomInCircleTargetFirst");
}

}  // namespace Ashvane
