#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Listener.h"
#include "engine/base/Ref.h"
#include "engine/loop/Routine.h"
#include "kit/runtime/Manager.h"
#include "plugins/ads/AdsPlayer.h"
#include "plugins/rules/AdPlacementMonitor.h"
#include "plugins/rules/AdPositions.h"

namespace Halvexkit {

// Decides by a table of rules whether an ad may be shown at a place, has it played, reports each step, and tells the
// caller how the ad ended. Places are named by their enumerators.
class AdLogicManager : public Manager<AdLogicManager> {
public:
    using Reason = Network::API::Protocol::BiEventCommon_CommonMonetizationAdEventFailedReason;
    using FailDelegate = std::function<bool(const std::string& placementId)>;  // true: no ad may be shown there now
    using Callback = Engine::Listener<bool, const std::string&>;               // the text is empty

    bool Init();  // registers the rules; false at the second call
    void RegisterFailDelegate(Plexor::AD_Type type, Reason reason, FailDelegate fail);

    Engine::Ref<Plexor::AdsPlayer> Player;  // without one no ad is ready
    static constexpr const char* NotReadyTip = "The ad is not ready, please tay again later!";
    Engine::Listener<const std::string&> ShowMessageTip;  // tells the player why there is no ad

    // `withBI`: refusals are reported. Asking for an interstitial clears the special order (see TakeSpecialOrder);
    // otherwise asking changes nothing.
    bool ShouldShowRV(const std::string& placementId, bool withBI);
    bool ShouldShowRV(RewardedVideoPositionEnum position, bool withBI);
    bool ShouldShowInterstitial(const std::string& placementId, bool withBI);
    bool ShouldShowInterstitial(InterstitialEnumeration position, bool withBI);
    bool ShouldShowBanner(const std::string& placementId, bool withBI);
    bool ShouldShowMrec(const std::string& placementId, bool withBI);
    bool ShouldShowOfferWall(const std::string& placementId, bool withBI);

    // False: the request was refused, and the callback is never called. Otherwise it is called once with whether the
    // reward is earned.
    bool TryShowRewardedVideo(RewardedVideoPositionEnum position, Callback callback);
    bool TryShowInterstitial(InterstitialEnumeration position);
    bool TryShowBannerInternal(const std::string& placementId);
    bool TryShowMrecrInternal(const std::string& placementId);
    bool TryShowOfferWallInternal(const std::string& placementId, const std::string& network, int waitMilliseconds,
                                  Engine::Listener<bool> opens, Engine::Listener<bool> closed);

    void RegisterPlacementMonitor(AdPlacementMonitor& monitor);
    void UnregisterPlacementMonitor(AdPlacementMonitor& monitor);
    int ValidShouleTotalCnt = 0;  // offers that the monitors have reported

    void ResetAdCD() { m_LastInterstitialTime = m_LastRewardTime = 0; }
    int GetIntersititailCDCountDown() const;  // seconds
    bool IsRewardVideoReady() const { return Player && Player->IsRewardReady(); }
    bool IsInterstitialReady() const { return Player && Player->IsInterstitialReady(); }
    void RecordBackgroundTime();  // to be called when the app goes to the background

    static bool IsRVUnlocked(RewardedVideoPositionEnum) { return true; }
    static bool IsRewardVideoInCD(RewardedVideoPositionEnum position);
    static int GetRewardVideoWatchCount(RewardedVideoPositionEnum position);  // today
    static int GetIntersititailWatchCount();
    static std::string GetAdsStatus() { return {}; }

    bool TakeSpecialOrder();  // true: the next interstitial is skipped. Asking clears it
    void SetSpecialOrder(bool value) { m_SpecialOrder = value; }

protected:
    void InitImmediately() override;

private:
    static constexpr int Reasons = 13;
    using Rules = std::array<FailDelegate, Reasons>;  // in the order in which they are asked

    void AddRewardedVideoRules();
    void AddInterstitialRules();
    bool IsIntersititailInCD() const;

    std::optional<Reason> RefusedBy(Plexor::AD_Type type, const std::string& placementId) const;
    bool MayShow(Plexor::AD_Type type, const std::string& placementId) const;
    void ReportRefusal(Plexor::AD_Type type, const std::string& placementId, Reason reason);
    void ReportEnd(const std::string& placementId, bool wasShown, bool isEarned);
    static void RewardedVideoCallBack(bool need_reward, RewardedVideoPositionEnum position,
                                      std::int64_t starttimestamps, const std::string& extra, const Callback& callback);
    static void EmptyInCallBack(InterstitialEnumeration position);
    void AddRewardWatchCount();
    Engine::Routine CheckMonitorPlacement();
    Engine::Routine CheckInterstitialLoad();

    std::array<Rules, std::size_t(Plexor::AD_Type::Count)> m_Fails;
    bool m_IsInit = false;
    bool m_SpecialOrder = false;
    // Start times in UTC milliseconds; 0: never.
    std::int64_t m_LastInterstitialTime = 0, m_LastRewardTime = 0, m_BackgroundStartTime = 0;
    std::vector<Engine::Ref<AdPlacementMonitor>> m_Monitors;
};

}  // namespace Halvexkit
