// The rules that forbid an ad at a place.
#include "engine/data/Enums.h"
#include "kit/protocol/schema/bi.pb.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/services/profile/StorageDemo.h"
#include "kit/services/profile/StorageManager.h"
#include "plugins/rules/AdLogicManager.h"
#include "plugins/rules/AdLogicModel.h"
#include "plugins/rules/CommonUtils.h"
#include "plugins/rules/DescribeAdPositions.h"

namespace Halvexkit {

using Network::API::Protocol::BiEventCommon;
using Plexor::AD_Type;

namespace {

// Six minutes, counted from the start of the last interstitial and not from its end.
constexpr std::int64_t INTERSTITAIL_GLOBAL_CD = 360'000;  // milliseconds
constexpr std::int64_t ShortestBackground = 30'000;       // milliseconds

// A rule for places of this type. Any other text is refused.
template <class Position, class F> AdLogicManager::FailDelegate At(F isRefused) {
    // The rule keeps its own copy of isRefused, because it stays in the table long after this
    // call. The text is the enumerator's name, as the manager makes it with EnumName.
    return [isRefused](const std::string& placementId) {
        const std::optional<Position> position = Engine::EnumValue<Position>(placementId);
        return !position || isRefused(*position);
    };
}

bool ShopClosedTooSeldom(RewardedVideoPositionEnum position) {
    const StorageDemo* const counters = StorageManager::Instance().FindStorage<StorageDemo>();
    // Concerns E_CloseStore alone. If the cap is 3, counts of 0 to 2 refuse the video and 3 allows
    // it; without stored counters nothing is refused.
    return position == RewardedVideoPositionEnum::E_CloseStore && counters != nullptr &&
           counters->OpenStoreTimesWithoutPayment < CommonUtils::GetPaymentCap();
}

}  // namespace

bool AdLogicManager::Init() {
    // Keeps a second call from replacing rules that were registered after the first one.
    if (m_IsInit) {
        DebugUtil::LogError("AdManager already inited");
        return false;
    }
    m_IsInit = true;
    AddRewardedVideoRules();
    AddInterstitialRules();
    return true;
}

void AdLogicManager::AddRewardedVideoRules() {
    using Position = RewardedVideoPositionEnum;
    const auto add = [this](Reason reason, auto isRefused) {
        RegisterFailDelegate(AD_Type::RewardVideo, reason, At<Position>(isRefused));
    };
    add(BiEventCommon::COMMON_MONETIZATION_EVENT_REASON_AD_NEWUSERLEVEL,
        [](Position position) { return !IsRVUnlocked(position); });
    add(BiEventCommon::COMMON_MONETIZATION_EVENT_REASON_AD_OVERDISPLAY,
        [](Position position) { return AdLogicModel::Instance().IsRewardedVideoMeetCap(position); });
    add(BiEventCommon::COMMON_MONETIZATION_EVENT_REASON_AD_SEPERATE_COOLDOWN,
        [](Position position) { return IsRewardVideoInCD(position); });
    add(BiEventCommon::COMMON_MONETIZATION_EVENT_REASON_AD_NOFILL, [this](Position) { return !IsRewardVideoReady(); });
    add(BiEventCommon::COMMON_MONETIZATION_EVENT_REASON_AD_SHOP_CLOSE_TIMES_UNDER_LIMIT, ShopClosedTooSeldom);
}

void AdLogicManager::AddInterstitialRules() {
    using Position = InterstitialEnumeration;
    const auto add = [this](Reason reason, auto isRefused) {
        RegisterFailDelegate(AD_Type::Interstitial, reason, At<Position>(isRefused));
    };
    // Registered without At, so it takes the order whatever the placement text is, even one that
    // names no position.
    RegisterFailDelegate(AD_Type::Interstitial, BiEventCommon::COMMON_MONETIZATION_EVENT_REASON_AD_MYSTERY_POWER,
                         [this](const std::string&) { return TakeSpecialOrder(); });
    add(BiEventCommon::COMMON_MONETIZATION_EVENT_REASON_AD_NEWUSERLEVEL,
        [](Position) { return !AdLogicModel::Instance().AdConfig(); });
    add(BiEventCommon::COMMON_MONETIZATION_EVENT_REASON_AD_COMMON_COOLDOWN, [this](Position position) {
        // The two cooldowns divide the places between them. E_Background looks only at the time
        // since RecordBackgroundTime: 20 seconds refuse the ad, 30 allow it. The other places look
        // only at the six minutes since the last interstitial.
        return position == Position::E_Background &&
               CommonUtils::GetTimeStamp() - m_BackgroundStartTime < ShortestBackground;
    });
    add(BiEventCommon::COMMON_MONETIZATION_EVENT_REASON_AD_SEPERATE_COOLDOWN,
        [this](Position position) { return position != Position::E_Background && IsIntersititailInCD(); });
    add(BiEventCommon::COMMON_MONETIZATION_EVENT_REASON_AD_NOFILL, [this](Position) { return !IsInterstitialReady(); });
}

bool AdLogicManager::IsIntersititailInCD() const {
    // A start time of 0 lies so far back that the cooldown is over, which is how ResetAdCD ends
    // it.
    const bool isRunning = CommonUtils::GetTimeStamp() - m_LastInterstitialTime < INTERSTITAIL_GLOBAL_CD;
    if (isRunning) DebugUtil::Log("插屏广告在CD中");
    return isRunning;
}

int AdLogicManager::GetIntersititailCDCountDown() const {
    const std::int64_t left = INTERSTITAIL_GLOBAL_CD - (CommonUtils::GetTimeStamp() - m_LastInterstitialTime);
    // Held at 0 once the cooldown is over, and rounded down: 90.5 seconds after the start, 269,500
    // ms are left and the result is 269. During the last second it is already 0 although the
    // cooldown still runs.
    return int(std::max<std::int64_t>(left, 0) / 1000);
}

}  // namespace Halvexkit
