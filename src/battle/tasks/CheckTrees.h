#pragma once

#include "engine/data/Faults.h"

namespace Ashvane {

// Whether each monster has what the tasks of its tree ask for: skills, animations, other monsters.
void CheckTrees(Engine::Faults& faults);

}  // namespace Ashvane
