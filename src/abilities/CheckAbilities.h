#pragma once

#include "engine/data/Faults.h"

namespace Ashvane {

// A content check: ids that two abilities share, and buffs, skills, variables and animation states that abilities name
// but that don't exist.
void CheckAbilities(Engine::Faults& faults);

}  // namespace Ashvane
