#pragma once

#include <compare>
#include <cstdint>

namespace Ashvane {

struct DateTime {
    int Year = 0, Month = 0, Day = 0, Hour = 0, Minute = 0, Second = 0;
    auto operator<=>(const DateTime&) const = default;
};

// Stored time stamps count local time from the start of 1970.
class DateTimeUtility {
public:
    static std::int64_t GetTimeStamp();  // whole seconds
    static std::int64_t GetTimeStampMilliseconds();
    static DateTime GetDateTime(std::int64_t unixTimeStamp);  // local date of a time stamp in seconds
};

}  // namespace Ashvane
