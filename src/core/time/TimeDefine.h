#pragma once

#include "engine/loop/Routine.h"

namespace Ashvane::TimeDefine {

// What routines wait for. Waits are small values, and one may serve any number of routines.
inline Engine::Wait WaitForFixedUpdate() { return Engine::Wait::FixedStep(); }
inline Engine::Wait WaitForEndOfFrame() { return Engine::Wait::EndOfFrame(); }
inline Engine::Wait GetSeconds(float seconds) { return Engine::Wait::Seconds(seconds); }

}  // namespace Ashvane::TimeDefine
