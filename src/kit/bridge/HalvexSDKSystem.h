#pragma once

#include "core/systems/SystemBase.h"

namespace Ashvane {

// Starts the client kit and answers its questions about the game.
class HalvexSDKSystem : public SystemBase {};

}  // namespace Ashvane
