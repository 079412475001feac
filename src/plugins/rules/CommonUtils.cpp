#include "plugins/rules/CommonUtils.h"

#include "kit/runtime/helpers/TimeUtils.h"
#include "kit/services/profile/StorageCommon.h"

namespace Halvexkit {

std::int64_t CommonUtils::GetTimeStamp() { return Utils::TotalMilliseconds(); }

// A midnight later than the next one was noted while the device's clock was ahead.
bool CommonUtils::IsResetDue(std::int64_t resetTime) {
    return resetTime < Utils::TotalSeconds() || resetTime > Utils::GetTomorrowTimestamp();
}

int CommonUtils::GetPaymentCap() {
    const StorageCommon* const player = PlayerRecord();
    const std::uint64_t cents = player != nullptr ? player->RevenueUSDCents.Get() : 0;
    if (cents < 199) return 0;
    if (cents < 499) return 5;
    return cents < 4999 ? 10 : 20;
}

}  // namespace Halvexkit
