#pragma once

#include "core/assets/CurveScriptObject.h"
#include "engine/assets/Held.h"
#include "engine/loop/Routine.h"

namespace Ashvane {

// The moment after a room's last kill: light and time follow the curves, and nobody can act.
Engine::Routine FinalKill(Engine::Held<CurveScriptObject> curves);

}  // namespace Ashvane
