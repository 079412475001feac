#pragma once

#include "engine/data/Faults.h"

namespace Ashvane::Engine {

// Loads everything that the catalogues name and prints what is wrong with it. `found`: faults known by then.
// True when all is sound; kinds that are announced for later are counted only.
bool CheckContent(const Faults& found);

}  // namespace Ashvane::Engine
