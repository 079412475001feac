#pragma once

#include "core/systems/SystemBase.h"

namespace Ashvane {

// Runs the scanning light over a room.
class ScanSystem : public SystemBase {};

}  // namespace Ashvane
