#pragma once

#include "core/systems/SystemBase.h"

namespace Ashvane {

// Plays cut-scenes.
class TimeLineSystem : public SystemBase {};

}  // namespace Ashvane
