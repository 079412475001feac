#pragma once

#include "engine/loop/Routines.h"
#include "engine/scene/Fwd.h"

namespace Ashvane::Engine {

// Runs the routine up to its first wait. It ends when the host's object is deactivated or destroyed, but goes on when
// only the component is disabled. On an inactive object it doesn't start, which is logged.
RoutineHandle StartRoutine(Component& host, Routine routine);
void StopRoutine(const RoutineHandle& routine);
void StopRoutines(Component& host);

}  // namespace Ashvane::Engine
