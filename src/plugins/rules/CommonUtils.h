#pragma once

#include <cstdint>

namespace Halvexkit::CommonUtils {

std::int64_t GetTimeStamp();  // UTC milliseconds
int GetPaymentCap();          // how often a player must close the shop before it offers a film; grows with the payments

}  // namespace Halvexkit::CommonUtils
