/*
 * Makes time stamps from the wall clock and turns them back into dates; both directions must use
 * the same offset of 1970, or the dates would shift.
 */
#include "core/helpers/DateTimeUtility.h"

#include <chrono>

#include "engine/loop/WallClock.h"

namespace Ashvane {

namespace {

constexpr std::int64_t MinuteMilliseconds = 60'000;

}  // namespace

std::int64_t DateTimeUtility::GetTimeStampMilliseconds() {
    Engine::WallClock& clock = Engine::WallClock::Current();
    const std::int64_t now = clock.UtcMilliseconds();
    // Adds only the change of the offset since 1970. With 60 minutes then and 120 now, the stamp
    // is UTC plus 60 minutes, and `GetDateTime` adds the other 60.
    return now + (clock.OffsetMinutes(now) - clock.OffsetMinutes(0)) * MinuteMilliseconds;
}

std::int64_t DateTimeUtility::GetTimeStamp() { return GetTimeStampMilliseconds() / 1000; }

DateTime DateTimeUtility::GetDateTime(std::int64_t unixTimeStamp) {
    using namespace std::chrono;
    const sys_seconds local{seconds(unixTimeStamp) + minutes(Engine::WallClock::Current().OffsetMinutes(0))};
    // Rounds down, not towards zero, so that the time of day isn't negative before 1970 either.
    const sys_days day = floor<days>(local);
    const year_month_day date(day);
    const hh_mm_ss time(local - day);
    return {int(date.year()),          int(unsigned(date.month())), int(unsigned(date.day())),
            int(time.hours().count()), int(time.minutes().count()), int(time.seconds().count())};
}

}  // namespace Ashvane
