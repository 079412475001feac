/*
 * Splits a count of seconds into clock or calendar fields by division and remainder, after raising
 * negative counts to 0.
 */
#include "kit/runtime/helpers/TimeSpanExtensions.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "kit/runtime/Fwd.h"
#include "kit/runtime/helpers/TimeUtils.h"

namespace Halvexkit::TimeSpanExtensions {

std::string GetTimeStringByHourMinSec(std::int64_t seconds) {
    seconds = std::max<std::int64_t>(seconds, 0);
    // Hours have no upper limit: 176709 seconds are 49 hours, 5 minutes and 9 seconds.
    return Engine::Format("{0:D2}:{1:D2}:{2:D2}", seconds / 3600, seconds / 60 % 60, seconds % 60);
}

std::string GetTimeStringBy_DHMS(std::int64_t seconds) {
    seconds = std::max<std::int64_t>(seconds, 0);
    // Here the hours are reduced by whole days, so the same 176709 seconds give 2 days and 1 hour.
    return Engine::Format("{0}D:{1:D2}:{2:D2}:{3:D2}", seconds / 86400, seconds / 3600 % 24, seconds / 60 % 60,
                          seconds % 60);
}

std::string GetDateTimeString(std::int64_t seconds) {
    // ParseTime limits the time to the year 9999. Cutting it down to whole days gives the date,
    // and the remainder gives the clock.
    const UtcTime time = Utils::ParseTime(std::max<std::int64_t>(seconds, 0));
    const auto day = std::chrono::floor<std::chrono::days>(time);
    const std::chrono::year_month_day date(day);
    const std::chrono::hh_mm_ss clock(time - day);
    return Engine::Format("{0}/{1}/{2} {3:D2}:{4:D2}:{5:D2}", int(date.year()), unsigned(date.month()),
                          unsigned(date.day()), clock.hours().count(), clock.minutes().count(),
                          clock.seconds().count());
}

}  // namespace Halvexkit::TimeSpanExtensions
