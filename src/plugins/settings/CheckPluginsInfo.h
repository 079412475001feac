#pragma once

#include "engine/data/Fwd.h"

namespace Plexor {

// Whether the built-in settings of outside services make sense: plug-ins that nobody knows, units of ads without a
// price, and a mediation that couldn't start.
void CheckPluginsInfo(Ashvane::Engine::Faults& faults);

}  // namespace Plexor
