#pragma once

#include "engine/data/Faults.h"

namespace Ashvane {

// Which ids stand twice, and which buffs, skills and animation states abilities ask for and nobody has.
void CheckAbilities(Engine::Faults& faults);

}  // namespace Ashvane
