#pragma once

#include "core/systems/SystemBase.h"

namespace Ashvane {

// Holds the cameras and moves them.
class CameraSystem : public SystemBase {};

}  // namespace Ashvane
