/*
 * Reads the engine's clock and converts between UTC times, local times, counts of seconds or
 * milliseconds, and text. Now is the base of the other functions that need the current time, and
 * local times come from adding the zone's offset. UtcTime and LocalTime are separate types, which
 * also select the overload of GetTimeStamp. Functions that build a time from a number pass through
 * Within, so they can't leave the calendar's range.
 */
#include "kit/runtime/helpers/TimeUtils.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "engine/loop/WallClock.h"
#include "kit/runtime/helpers/DateText.h"

namespace Halvexkit {

namespace {

using std::chrono::milliseconds;
using std::chrono::minutes;

constexpr std::int64_t Day = 86400;  // seconds

// The offset is asked for the given moment, since it can change during the year.
milliseconds ZoneOffset(UtcTime time) {
    return minutes(Engine::WallClock::Current().OffsetMinutes(time.time_since_epoch().count()));
}

double Seconds(milliseconds span) { return double(span.count()) / 1000; }

// Calendars cover the years 1 to 9999; times outside are clamped.
UtcTime Within(double seconds) {
    constexpr double earliest = -62'135'596'800, latest = 253'402'300'799;
    // The clamp has to come before the conversion, because llround has no defined result for
    // values beyond its range.
    return UtcTime(milliseconds(std::llround(std::clamp(seconds, earliest, latest) * 1000)));
}

std::int64_t MillisecondsIn(LocalTime time) { return time.time_since_epoch().count(); }

bool ReplaceAll(std::string& text, std::string_view what, const std::string& by) {
    std::size_t index = text.find(what);
    if (index == std::string::npos) return false;
    // The search goes on behind the inserted text, so that a replacement is never searched itself.
    for (; index != std::string::npos; index = text.find(what, index + by.size())) text.replace(index, what.size(), by);
    return true;
}

}  // namespace

LocalTime ToLocalTime(UtcTime time) { return LocalTime(time.time_since_epoch() + ZoneOffset(time)); }

namespace Utils {

UtcTime Now() { return UtcTime(milliseconds(Engine::WallClock::Current().UtcMilliseconds())); }

LocalTime LocalNow() { return ToLocalTime(Now()); }

// Rounds to the nearest second, so 1.6 seconds give 2. GetTimeStampSeconds cuts the fraction off
// instead.
std::int64_t TotalSeconds() { return std::llrint(Seconds(Now().time_since_epoch())); }

std::int64_t TotalMilliseconds() { return Now().time_since_epoch().count(); }

std::int64_t GetTimeStamp() { return GetTimeStamp(LocalNow()); }

// Counts from the local time of the start of 1970. If the zone's offset is the same at both
// moments, it cancels out and the result equals the UTC timestamp. With 120 minutes now and 60
// then, the result is 3,600,000 higher.
std::int64_t GetTimeStamp(LocalTime date) { return MillisecondsIn(date) - MillisecondsIn(ToLocalTime(UtcTime())); }

std::int64_t GetTimeStamp(UtcTime date) { return date.time_since_epoch().count(); }

std::int64_t GetTimeStampSeconds() { return GetTimeStamp() / 1000; }

UtcTime ParseTime(std::int64_t seconds) { return Within(double(seconds)); }

UtcTime ParseTimeMilliSecond(std::int64_t time) { return Within(double(time) / 1000); }

UtcTime ParseTimeFromNow(double seconds) { return Within(Seconds(Now().time_since_epoch()) + seconds); }

// Negative once the date has passed; PastTime has the opposite sign.
double Countdown(UtcTime date) { return Seconds(date - Now()); }

double Countdown(std::int64_t seconds) { return double(seconds) - Seconds(Now().time_since_epoch()); }

double PastTime(UtcTime date) { return Seconds(Now() - date); }

int GetDayBySeconds(std::int64_t seconds) { return int(seconds / Day); }

// Counts changes of the UTC day, not spans of 24 hours: 86399 and 86400 are one second apart but
// give 1.
int GetDayInterval(std::int64_t seconds1, std::int64_t seconds2) {
    return int(std::abs(seconds1 / Day - seconds2 / Day));
}

bool IsSameDay(std::int64_t seconds1, std::int64_t seconds2) { return seconds1 / Day == seconds2 / Day; }

std::int64_t GetTomorrowTimestamp() {
    // The next midnight in UTC, not in local time, as seconds since 1970.
    return (std::chrono::floor<std::chrono::days>(Now()) + std::chrono::days(1)).time_since_epoch().count() * Day;
}

std::string GetDateString() { return DateText(LocalNow()); }

std::string GetTimeStampDateString(std::int64_t time, std::string_view format) {
    // Uses the offset of the current moment, not the one that applied at the given time.
    return DateText(LocalTime(ParseTimeMilliSecond(time).time_since_epoch() + ZoneOffset(Now())), format);
}

std::string GetTimeString(std::string_view format, std::int64_t seconds) {
    struct Unit {
        std::string Letter;
        std::int64_t Value;
        std::int64_t Whole;  // how many make one of the next larger unit
    };
    Unit units[] = {
        {"%d", seconds / Day, 0}, {"%h", seconds / 3600, 24}, {"%m", seconds / 60, 60}, {"%s", seconds, 60}};
    std::string text(format);
    bool larger = false;
    // Runs from days to seconds. A unit is reduced only if the next larger one was found in the
    // format: 3909 seconds give "01:05" for "%hh:%mm", but "65:09" for "%mm:%ss".
    for (auto& [letter, value, whole] : units) {
        if (larger) value %= whole;
        const std::string twoDigits = (value < 10 ? "0" : "") + std::to_string(value);
        // The double letter goes first, because "%h" would also match inside "%hh". Once "%mm" is
        // found, "%m" isn't tried, which leaves a "%ms" intact for the last step.
        larger = ReplaceAll(text, letter + letter.back(), twoDigits) || ReplaceAll(text, letter, std::to_string(value));
    }
    const std::string millis = std::to_string(seconds) + "000";
    // Whole seconds leave no milliseconds once the seconds are shown. Zero needs its own test, as
    // the appended digits would make it "0000".
    ReplaceAll(text, "%ms", larger || seconds == 0 ? "0" : millis);
    return text;
}

}  // namespace Utils

}  // namespace Halvexkit
