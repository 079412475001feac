#pragma once

#include "core/systems/SystemBase.h"

namespace Ashvane {

// Plays sounds by address.
class AudioSystem : public SystemBase {};

}  // namespace Ashvane
