#include "ui/UIKinds.h"

#include "engine/data/Kinds.h"
#include "ui/BloodElement.h"
#include "ui/DescribeDamageElement.h"

namespace Ashvane {

void AddUIKinds() {
    using Engine::Component;
    using Engine::Kinds;
    Kinds<Component>::Add<BloodElement>("BloodElement");
    Kinds<Component>::Add<DamageElement>("DamageElement");
}

}  // namespace Ashvane
