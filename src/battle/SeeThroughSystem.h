#pragma once

#include "core/systems/SystemBase.h"

namespace Ashvane {

// Fades what stands between camera and hero.
class SeeThroughSystem : public SystemBase {};

}  // namespace Ashvane
