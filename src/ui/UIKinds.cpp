#include "ui/UIKinds.h"

#include "engine/data/Kinds.h"
#include "ui/BloodElement.h"

namespace Ashvane {

void AddUIKinds() { Engine::Kinds<Engine::Component>::Add<BloodElement>("BloodElement"); }

}  // namespace Ashvane
