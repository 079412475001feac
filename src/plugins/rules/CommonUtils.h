#pragma once

#include <cstdint>

namespace Halvexkit::CommonUtils {

std::int64_t GetTimeStamp();  // UTC milliseconds
int GetPaymentCap();          // how often a shop must close before it offers a film: the more, the more was paid

}  // namespace Halvexkit::CommonUtils
