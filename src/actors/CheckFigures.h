#pragma once

#include "engine/data/Faults.h"

namespace Ashvane {

// A content check: what the templates and state machines of heroes and monsters lack.
void CheckFigures(Engine::Faults& faults);

}  // namespace Ashvane
