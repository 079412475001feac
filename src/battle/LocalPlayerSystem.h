#pragma once

#include "core/systems/SystemBase.h"

namespace Ashvane {

// Knows the hero whom the player steers.
class LocalPlayerSystem : public SystemBase {};

}  // namespace Ashvane
