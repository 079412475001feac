#include "plugins/rules/CommonUtils.h"

#include "kit/runtime/helpers/TimeUtils.h"
#include "kit/services/profile/StorageCommon.h"
#include "kit/services/profile/StorageManager.h"

namespace Halvexkit {

std::int64_t CommonUtils::GetTimeStamp() { return Utils::TotalMilliseconds(); }

int CommonUtils::GetPaymentCap() {
    const StorageCommon* const player = StorageManager::Instance().FindStorage<StorageCommon>();
    const std::uint64_t cents = player != nullptr ? player->RevenueUSDCents.Get() : 0;
    if (cents < 199) return 0;
    if (cents < 499) return 5;
    return cents < 4999 ? 10 : 20;
}

}  // namespace Halvexkit
