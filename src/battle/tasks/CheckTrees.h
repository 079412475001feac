#pragma once

#include "engine/data/Faults.h"

namespace Ashvane {

// A content check: whether each monster has the skills, animations and other monsters that the tasks of its tree need.
void CheckTrees(Engine::Faults& faults);

}  // namespace Ashvane
