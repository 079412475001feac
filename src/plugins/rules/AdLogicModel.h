#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>

#include "kit/runtime/Manager.h"
#include "plugins/rules/AdPositions.h"
#include "plugins/rules/AdRows.h"

namespace Halvexkit {

// How many rewarded videos each place may show a day, and after which pause. The counters are part of the profile; days
// are UTC days of the device's clock.
class AdLogicModel : public Manager<AdLogicModel> {
public:
    void GetRemotoConfig();  // requests the server's configuration
    // Takes over what the configuration says about ads, and stores it for later starts. Parts that can't be read change
    // nothing.
    void TakeRemotoConfig(const std::string& json);
    void SetAdConfigDebug() { SetAdConfig(); }

    void TryToSetAdResetTime();  // resets the counters on a new day
    bool IsRewardedVideoMeetCap(RewardedVideoPositionEnum position);
    int GetRewardedVideoWatchCount(RewardedVideoPositionEnum position);
    int GetRewardedVideoWatchCap(RewardedVideoPositionEnum position) const;  // below 0: none
    void AddRewardedVideoWatchCount(RewardedVideoPositionEnum position);     // a video has started
    void AddInterstitialWatchCount(InterstitialEnumeration position);

    bool IsRewardedVideoInCD(RewardedVideoPositionEnum position) const;
    std::int64_t GetRewardedVideoCDinSeconds(RewardedVideoPositionEnum position) const;
    void ResetRewardedVideoCD(RewardedVideoPositionEnum position);
    void RecordRewardedVideoCD(RewardedVideoPositionEnum position);

    const Demo::ConfigRewardAd* GetAdRewardConfig(RewardedVideoPositionEnum position) const;
    const std::optional<Demo::AdConfig>& AdConfig() const { return m_Config; }
    const std::map<int, Demo::ConfigRewardAd>& AdRewardConfigs() const { return m_AdRewardConfigs; }  // by place

protected:
    void InitImmediately() override;

private:
    void ForgetPlayer();
    void SetAdConfig();
    void ReadAdConfig();
    void ReadRewardAds();
    void SetUserGroup();

    static constexpr std::int64_t Day = 86'400'000;  // milliseconds

    std::optional<Demo::AdConfig> m_Config;
    std::map<int, Demo::ConfigRewardAd> m_AdRewardConfigs;
    std::int64_t m_LimitTime = Day;  // after the installation; until then no group is predicted
    int m_FirebaseUserGroup = 0;     // the predicted group, as of the server's last answer
};

}  // namespace Halvexkit
