#pragma once

#include "engine/loop/Routine.h"

namespace Ashvane::TimeDefine {

// Waits for routines. They are small values; one may be used by several routines.
inline Engine::Wait WaitForFixedUpdate() { return Engine::Wait::FixedStep(); }
inline Engine::Wait WaitForEndOfFrame() { return Engine::Wait::EndOfFrame(); }
inline Engine::Wait GetSeconds(float seconds) { return Engine::Wait::Seconds(seconds); }

}  // namespace Ashvane::TimeDefine
