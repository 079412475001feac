#pragma once

#include <chrono>
#include <cstdint>
#include <string>
#include <string_view>

#include "kit/runtime/Fwd.h"

// The kit's times count from 1970-01-01 00:00 UTC. They come from the device's clock, which the player can set.
namespace Halvexkit {

using UtcTime = std::chrono::sys_time<std::chrono::milliseconds>;
using LocalTime = std::chrono::local_time<std::chrono::milliseconds>;  // in the player's time zone

LocalTime ToLocalTime(UtcTime time);

namespace Utils {

UtcTime Now();
LocalTime LocalNow();
std::int64_t TotalSeconds();  // rounded to the nearest second; halves to the even one
std::int64_t TotalMilliseconds();

// Milliseconds since the start of 1970 in the local time zone.
std::int64_t GetTimeStamp();
std::int64_t GetTimeStamp(LocalTime date);
std::int64_t GetTimeStamp(UtcTime date);
std::int64_t GetTimeStampSeconds();

UtcTime ParseTime(std::int64_t seconds);
UtcTime ParseTimeMilliSecond(std::int64_t milliseconds);
UtcTime ParseTimeFromNow(double seconds);
double Countdown(UtcTime date);  // seconds until the date
double Countdown(std::int64_t seconds);
double PastTime(UtcTime date);  // seconds since the date

// Days in UTC.
int GetDayBySeconds(std::int64_t seconds);
int GetDayInterval(std::int64_t seconds1, std::int64_t seconds2);
bool IsSameDay(std::int64_t seconds1, std::int64_t seconds2);
std::int64_t GetTomorrowTimestamp();  // seconds

std::string GetDateString();  // the current time, in the format of the player's region
std::string GetTimeStampDateString(std::int64_t milliseconds, std::string_view format);  // "yyyy-MM-dd HH:mm:ss"

// Writes a span. The placeholders %dd %hh %mm %ss have at least two digits, %d %h %m %s have no leading zeros, and %ms
// is milliseconds. A unit isn't limited when the format lacks the next larger one: 90000 seconds are "25:00" with
// "%hh:%mm".
std::string GetTimeString(std::string_view format, std::int64_t seconds);

}  // namespace Utils

}  // namespace Halvexkit
