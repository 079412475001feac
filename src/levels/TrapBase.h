#pragma once

#include "combat/damage/IDamageCreator.h"
#include "combat/damage/IDamageMaker.h"
#include "engine/scene/Component.h"

namespace Ashvane {

// What rooms hurt with.
class TrapBase : public Engine::Component, public IDamageMaker, public IDamageCreator {};

}  // namespace Ashvane
