#pragma once

#include "core/systems/SystemBase.h"

namespace Ashvane {

// Plays a clip over the whole screen.
class VideoSystem : public SystemBase {};

}  // namespace Ashvane
