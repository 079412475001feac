#pragma once

#include <chrono>
#include <cstdint>
#include <string>
#include <string_view>

#include "kit/runtime/Fwd.h"

// Times of the kit count from 1970-01-01 00:00 UTC. They follow the device's clock, so a player who sets it changes
// them.
namespace Halvexkit {

using UtcTime = std::chrono::sys_time<std::chrono::milliseconds>;
using LocalTime = std::chrono::local_time<std::chrono::milliseconds>;  // what clocks in the player's zone show

LocalTime ToLocalTime(UtcTime time);

namespace Utils {

UtcTime Now();
LocalTime LocalNow();
std::int64_t TotalSeconds();  // to the nearest one, halves to the even one
std::int64_t TotalMilliseconds();

// Milliseconds from 1970 as the local zone counted it then.
std::int64_t GetTimeStamp();
std::int64_t GetTimeStamp(LocalTime date);
std::int64_t GetTimeStamp(UtcTime date);
std::int64_t GetTimeStampSeconds();

UtcTime ParseTime(std::int64_t seconds);
UtcTime ParseTimeMilliSecond(std::int64_t milliseconds);
UtcTime ParseTimeFromNow(double seconds);
double Countdown(UtcTime date);  // seconds until then
double Countdown(std::int64_t seconds);
double PastTime(UtcTime date);  // seconds since then

// Days in UTC.
int GetDayBySeconds(std::int64_t seconds);
int GetDayInterval(std::int64_t seconds1, std::int64_t seconds2);
bool IsSameDay(std::int64_t seconds1, std::int64_t seconds2);
std::int64_t GetTomorrowTimestamp();  // seconds

std::string GetDateString();  // now, as people write it where the player lives
std::string GetTimeStampDateString(std::int64_t milliseconds, std::string_view format);  // "yyyy-MM-dd HH:mm:ss"

// A span with its placeholders replaced: %dd %hh %mm %ss with two digits, %d %h %m %s with as many as there are, %ms.
// A unit counts on where the next larger one isn't asked for: "%hh:%mm" of 90000 seconds is "25:00".
std::string GetTimeString(std::string_view format, std::int64_t seconds);

}  // namespace Utils

}  // namespace Halvexkit
