#pragma once

#include "core/systems/SystemBase.h"

namespace Ashvane {

// Changes from one room to the next.
class SceneLoadSystem : public SystemBase {};

}  // namespace Ashvane
