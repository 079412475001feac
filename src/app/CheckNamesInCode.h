#pragma once

#include "engine/data/Faults.h"

namespace Ashvane {

// What the game's code asks the content for by name, and isn't there: assets, screens, layers, kinds of navigation
// agents, the kit's settings.
void CheckNamesInCode(Engine::Faults& faults);

}  // namespace Ashvane
