#pragma once

#include "core/systems/SystemBase.h"

namespace Ashvane {

// The one way that every hit takes.
class DamageSystem : public SystemBase {};

}  // namespace Ashvane
