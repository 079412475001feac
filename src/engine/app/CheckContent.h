#pragma once

#include "engine/data/Faults.h"

namespace Ashvane::Engine {

// Loads everything that the catalogues name and prints what is wrong with it. `found`: faults known by then.
// True when all is sound; kinds that are announced for later are counted only.
bool CheckContent(const Faults& found);

// For what no single file shows: a name in one that another should have. Called once everything has been loaded.
void AddContentCheck(void (*check)(Faults& faults));

}  // namespace Ashvane::Engine
