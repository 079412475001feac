#pragma once

#include "core/assets/CurveScriptObject.h"
#include "engine/assets/Held.h"
#include "engine/loop/Routine.h"

namespace Ashvane {

// The slow motion after a room's last kill. Bloom and time scale follow the curves, and the player's control is locked.
Engine::Routine FinalKill(Engine::Held<CurveScriptObject> curves);

}  // namespace Ashvane
