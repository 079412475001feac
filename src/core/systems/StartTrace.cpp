/*
 * Measures how long starts take and writes the durations to the log, but only when start tracing
 * is on.
 */
#include "core/systems/StartTrace.h"

#include <chrono>
#include <typeinfo>

#include <fmt/format.h>

#include "core/systems/SystemBase.h"
#include "engine/app/Start.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"

namespace Ashvane::StartTrace {

// The steady clock never runs backwards, but its zero point is arbitrary, so only differences
// between two values mean a duration.
double Now() { return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(); }

// `typeid` of a reference to a polymorphic class gives the class of the actual object, so the log
// names the concrete system.
void Tell(const SystemBase& started, double began) { Tell(Engine::ReadableName(typeid(started).name()), began); }

void Tell(std::string_view started, double began) {
    if (!Engine::TracesStart()) return;
    // Seconds become milliseconds: a start that took 0.0123 s is logged as 12.30 ms.
    Engine::Log::Tell(fmt::format("{} started in {:.2f} ms", started, (Now() - began) * 1000));
}

}  // namespace Ashvane::StartTrace
