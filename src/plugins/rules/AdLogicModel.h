#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>

#include "kit/runtime/Manager.h"
#include "plugins/rules/AdPositions.h"
#include "plugins/rules/AdRows.h"

namespace Halvexkit {

// How often a day, and how soon again, each place may show a film that gives a reward. Counters stand in the profile;
// days are those of UTC, on the device's clock.
class AdLogicModel : public Manager<AdLogicModel> {
public:
    void GetRemotoConfig();  // asks the server for its configuration
    // What such a configuration says about ads. What can't be read changes nothing; the rest is kept for later starts.
    void TakeRemotoConfig(const std::string& json);
    void SetAdConfigDebug() { SetAdConfig(); }

    void TryToSetAdResetTime();  // a new day starts with new counters
    bool IsRewardedVideoMeetCap(RewardedVideoPositionEnum position);
    int GetRewardedVideoWatchCount(RewardedVideoPositionEnum position);
    int GetRewardedVideoWatchCap(RewardedVideoPositionEnum position) const;  // below 0: none
    void AddRewardedVideoWatchCount(RewardedVideoPositionEnum position);     // one has started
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
    void SetAdConfig();
    void ReadAdConfig();
    void ReadRewardAds();
    void SetUserGroup();

    std::optional<Demo::AdConfig> m_Config;
    std::map<int, Demo::ConfigRewardAd> m_AdRewardConfigs;
    std::int64_t m_LimitTime = 86'400'000;  // milliseconds after the installation without a segment
    int m_FirebaseUserGroup = 0;            // the predicted segment, as of the server's last answer
};

}  // namespace Halvexkit
