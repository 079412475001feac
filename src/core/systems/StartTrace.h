#pragma once

#include "core/Fwd.h"

namespace Ashvane::StartTrace {

// With --trace-start the log has a line for each system that has started, and one for all of them.
double Now();  // seconds; real time, since it is only told, never counted with
void Tell(const SystemBase& started, double began);
void TellAll(double began);

}  // namespace Ashvane::StartTrace
