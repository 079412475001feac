#pragma once

#include "engine/loop/Routines.h"
#include "engine/scene/Fwd.h"

namespace Ashvane::Engine {

// Runs the first step inside the call. The routine ends with its host's object, or when that is deactivated; disabling
// only the component leaves it running. On an inactive object none starts, which is logged.
RoutineHandle StartRoutine(Component& host, Routine routine);
void StopRoutine(const RoutineHandle& routine);
void StopRoutines(Component& host);

}  // namespace Ashvane::Engine
