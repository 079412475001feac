#include "engine/data/Kinds.h"
#include "ui/BloodElement.h"
#include "ui/DescribeDamageElement.h"

namespace Ashvane {

CONTENT_KIND(Engine::Component, BloodElement);
CONTENT_KIND(Engine::Component, DamageElement);

}  // namespace Ashvane
