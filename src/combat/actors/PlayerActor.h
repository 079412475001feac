#pragma once

#include "combat/actors/Actor.h"

namespace Ashvane {

// The hero.
class PlayerActor : public Actor {};

}  // namespace Ashvane
