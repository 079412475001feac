#pragma once

#include "engine/data/Fwd.h"

namespace Plexor {

// Checks the built-in settings of outside services for unknown plug-ins, units of ads without a price, and a mediation
// that couldn't start.
void CheckPluginsInfo(Ashvane::Engine::Faults& faults);

}  // namespace Plexor
