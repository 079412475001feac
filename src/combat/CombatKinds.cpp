/*
 * Registers the damage settings, the damage taker and the area hit shapes as kinds of content,
 * each together with the base type it is used as.
 */
#include "combat/area/DescribeDamageDetector.h"
#include "combat/damage/DamageTaker.h"
#include "combat/damage/DescribeDamageSettings.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

CONTENT_KIND(Engine::Asset, DamageSettings);
CONTENT_KIND(Engine::Component, DamageTaker);
CONTENT_KIND(DamageDetector, DamageDetector_Circle);
CONTENT_KIND(DamageDetector, DamageDetector_Sector);
CONTENT_KIND(DamageDetector, DamageDetector_SectorFixAngle);
CONTENT_KIND(DamageDetector, DamageDetector_Square);

}  // namespace Ashvane
