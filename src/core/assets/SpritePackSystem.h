#pragma once

#include "core/systems/SystemBase.h"

namespace Ashvane {

// The small pictures that code picks by name.
class SpritePackSystem : public SystemBase {};

}  // namespace Ashvane
