#pragma once

#include "core/systems/SystemBase.h"

namespace Ashvane {

// Emits bullets and pools them.
class BulletSystem : public SystemBase {};

}  // namespace Ashvane
