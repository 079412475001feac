#pragma once

#include <string_view>

#include "core/Fwd.h"

namespace Ashvane::StartTrace {

// With --trace-start the log has a line for the start of each system, of the client kit, and of all systems together.
double Now();  // seconds of real time, for the log only
void Tell(const SystemBase& started, double began);
void Tell(std::string_view started, double began);

}  // namespace Ashvane::StartTrace
