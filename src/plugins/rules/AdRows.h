#pragma once

#include <string>
#include <vector>

// Rows of the documents that configure ads.
namespace Halvexkit::Demo {

struct AdConfig {
    int ADSettingLevel = 0, ADRewardLevel = 0;
};

// Maps a group of players to a configuration.
struct Common {
    int Id = 0;         // of the configuration
    int UserGroup = 0;  // a PlayerPurchaseType
};

// The configuration of players who have paid from IapAmount[0] to below IapAmount[1], in US cents.
struct CommonPayConfig {
    int Id = 0;
    std::vector<int> IapAmount;
};

// A place that offers a video, for one configuration.
struct ConfigRewardAd {
    int Id = 0;
    int PlaceId = 0;       // a RewardedVideoPositionEnum
    int UserGroup = 0;     // the configuration
    int ShowInterval = 0;  // seconds from the start of one video to the next
    int LimitPerDay = 0;   // below 0: none
    std::vector<int> Bonus, BonusWeight;
    // Each video here counts there, too, and the greatest limit of them all applies here.
    std::vector<int> LimitPerDayCoeffect;
    int Arg1 = 0;
};

struct Bonus {
    int Id = 0, Rewardid = 0;
    std::string Type;
    int Min = 0, Max = 0;
    std::string Image;
};

// Countries where new players who haven't paid get no group.
struct Country {
    int Id = 0;
    std::string Code;
};

}  // namespace Halvexkit::Demo
