#pragma once

#include "engine/data/Faults.h"

namespace Ashvane {

// A content check: the times, numbers and marks of abilities fit what a fight can bear and show.
void CheckBlows(Engine::Faults& faults);

}  // namespace Ashvane
