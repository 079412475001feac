/*
 * Registers the concrete classes that can fill each abstract part of a bullet or volley, every one
 * under its base class. A new mode, movement, trigger, feature or locator needs its own line here.
 */
#include "combat/bullets/DescribeBulletDescriptor.h"
#include "combat/bullets/emission/DescribeBulletEmission.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

CONTENT_KIND(Engine::Asset, BulletDescriptor);
CONTENT_KIND(BulletMode, BulletMode_ByCount);
CONTENT_KIND(BulletMode, BulletMode_ByTime);
CONTENT_KIND(BulletMode, BulletMode_Chain);
CONTENT_KIND(BulletMode, BulletMode_Interval);
CONTENT_KIND(BulletMovement, BulletMovement_FromSomewhere);
CONTENT_KIND(BulletMovement, BulletMovement_GoStraight);
CONTENT_KIND(BulletMovement, BulletMovement_Stay);
CONTENT_KIND(BulletTrigger, BulletTrigger_Box);
CONTENT_KIND(BulletTrigger, BulletTrigger_Sphere);
CONTENT_KIND(BulletFeature, BulletFeature_Gather);
// Locators don't belong to the descriptor: they adjust the position and rotation at which a bullet
// starts.
CONTENT_KIND(BulletLocator, BulletLocator_AtPoint);
CONTENT_KIND(BulletLocator, BulletLocator_AtPointButRandomRotation);
CONTENT_KIND(BulletLocator, BulletLocator_RandomInCircle);
CONTENT_KIND(BulletLocator, BulletLocator_RandomInCircleTargetFirst);

}  // namespace Ashvane
