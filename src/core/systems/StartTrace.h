#pragma once

#include <string_view>

#include "core/Fwd.h"

namespace Ashvane::StartTrace {

// With --trace-start the log has a line for each system that has started, for the client kit, and for all together.
double Now();  // seconds; real time, since it is only told, never counted with
void Tell(const SystemBase& started, double began);
void Tell(std::string_view started, double began);

}  // namespace Ashvane::StartTrace
