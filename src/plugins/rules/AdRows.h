#pragma once

#include <string>
#include <vector>

// Rows of the documents that say when an ad may come.
namespace Halvexkit::Demo {

struct AdConfig {
    int ADSettingLevel = 0, ADRewardLevel = 0;
};

// The configuration that a segment of players gets.
struct Common {
    int Id = 0;         // of the configuration
    int UserGroup = 0;  // a PlayerPurchaseType
};

// The configuration of players who have paid from IapAmount[0] to below IapAmount[1], in US cents.
struct CommonPayConfig {
    int Id = 0;
    std::vector<int> IapAmount;
};

// A place that offers a film, in one configuration.
struct ConfigRewardAd {
    int Id = 0;
    int PlaceId = 0;       // a RewardedVideoPositionEnum
    int UserGroup = 0;     // the configuration
    int ShowInterval = 0;  // seconds from the start of one film to the next
    int LimitPerDay = 0;   // below 0: none
    std::vector<int> Bonus, BonusWeight;
    std::vector<int> LimitPerDayCoeffect;  // places that count along, and whose limits count here
    int Arg1 = 0;
};

struct Bonus {
    int Id = 0, Rewardid = 0;
    std::string Type;
    int Min = 0, Max = 0;
    std::string Image;
};

// Where new players who haven't paid stay without a segment.
struct Country {
    int Id = 0;
    std::string Code;
};

}  // namespace Halvexkit::Demo
