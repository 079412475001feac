/*
 * Makes `ArenaDriver` a component kind of that name and lists its fields, those of its foes and
 * those of their blows. `m_Variables` isn't among the fields of `Blow`; `Load` gets it from a pool
 * and fills it from the skill's row.
 */
#include "samples/arena/ArenaKinds.h"

#include "combat/area/DescribeDamageDetector.h"
#include "combat/bullets/BulletDescriptor.h"
#include "combat/bullets/emission/DescribeBulletEmission.h"
#include "combat/damage/DescribeDamageEnumerations.h"
#include "engine/assets/AssetReferences.h"
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "samples/arena/ArenaDriver.h"

DESCRIBE(Ashvane::Blow, (), Skill, State, Audio, StrikeTime, Duration, Material, Area, Bullet, Locator, Emitter);
DESCRIBE(Ashvane::ArenaDriver::Foe, (), Monster, Elite, Reach, Interval, Attack);
DESCRIBE(Ashvane::ArenaDriver, (), Role, Blows, Buttons, Wave, Distance, Pad, Health, HealthText);

namespace Ashvane {

void AddArenaKinds() { Engine::Kinds<Engine::Component>::Add<ArenaDriver>("ArenaDriver"); }

}  // namespace Ashvane
