#pragma once

#include <cstdint>

namespace Halvexkit::CommonUtils {

std::int64_t GetTimeStamp();  // UTC milliseconds
int GetPaymentCap();  // how often a player must close the shop before it offers a video; grows with the payments
// Whether a day's counters start again. `resetTime` is the midnight noted at the last reset, in UTC seconds.
bool IsResetDue(std::int64_t resetTime);

}  // namespace Halvexkit::CommonUtils
