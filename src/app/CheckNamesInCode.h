#pragma once

#include "engine/data/Faults.h"

namespace Ashvane {

// Adds a fault for everything that code names and the content lacks: assets, screens, layers, navigation areas and
// agents, the kit's settings.
void CheckNamesInCode(Engine::Faults& faults);

}  // namespace Ashvane
