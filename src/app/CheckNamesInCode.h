#pragma once

#include "engine/data/Faults.h"

namespace Ashvane {

// Adds a fault for everything that code names and the content lacks: assets, screens, layers, navigation areas and
// agents, the kit's settings, and the translation of the one text that doesn't stand in the tables.
void CheckNamesInCode(Engine::Faults& faults);

}  // namespace Ashvane
