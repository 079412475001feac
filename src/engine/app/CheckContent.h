#pragma once

#include "engine/data/Faults.h"

namespace Ashvane::Engine {

// Loads all assets of the catalogues and prints their mistakes. `found`: faults that were already printed. True when
// there are no mistakes.
bool CheckContent(const Faults& found);

// Adds a check across files, such as names in one file that another must have. It runs when all assets are loaded, and
// may use their `ContentNotes`.
void AddContentCheck(void (*check)(Faults& faults));

}  // namespace Ashvane::Engine
