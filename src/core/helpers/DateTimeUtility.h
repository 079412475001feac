#pragma once

#include <compare>
#include <cstdint>

namespace Ashvane {

struct DateTime {
    int Year = 0, Month = 0, Day = 0, Hour = 0, Minute = 0, Second = 0;
    auto operator<=>(const DateTime&) const = default;
};

// Stored time stamps count local time since 1970 began.
class DateTimeUtility {
public:
    static std::int64_t GetTimeStamp();  // whole seconds
    static std::int64_t GetTimeStampMilliseconds();
    static DateTime GetDateTime(std::int64_t unixTimeStamp);  // the local date that such a stamp of seconds stands for
};

}  // namespace Ashvane
