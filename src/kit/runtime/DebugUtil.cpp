/*
 * Formats the local time of day for log texts.
 */
#include "kit/runtime/DebugUtil.h"

#include <fmt/format.h>

#include "kit/runtime/helpers/TimeUtils.h"

namespace Halvexkit {

std::string DebugUtil::TimeOfDay() {
    const LocalTime now = Utils::LocalNow();
    // Rounding down to whole days gives local midnight, so the difference is the time since then.
    const std::chrono::hh_mm_ss time(now - std::chrono::floor<std::chrono::days>(now));
    return fmt::format("{:02}:{:02}:{:02}.{:03}", time.hours().count(), time.minutes().count(), time.seconds().count(),
                       time.subseconds().count());
}

}  // namespace Halvexkit
