#pragma once

#include <cstdint>
#include <string>

// Write spans of seconds as texts. A negative span is written as 0.
namespace Halvexkit::TimeSpanExtensions {

std::string GetTimeStringByHourMinSec(std::int64_t seconds);  // "49:05:09", also above 24 hours
std::string GetTimeStringBy_DHMS(std::int64_t seconds);       // "2D:01:05:09"
std::string GetDateTimeString(std::int64_t seconds);          // since 1970, in UTC: "2020/9/13 12:26:40"

}  // namespace Halvexkit::TimeSpanExtensions
