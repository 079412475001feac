#pragma once

#include <string_view>
#include <vector>

namespace Tables {

// Values that belong to no single thing. The game reads the first row.
struct Global {
    int InitPower = 0;                      // unused
    float RegularGenInterval = 0;           // seconds between queued monsters, after the first wave
    float ChallengeGenInterval = 0;         // the same, during the first wave
    std::vector<float> HermesChance;        // by the number of his wishes already owned
    std::vector<float> OwnedGodWishChance;  // by the number of gods whose wishes are owned
    std::vector<float> InGameRewardRandomWeight;
    std::vector<float> MetaRewardRandomWeight;
    float ComboInterval = 0;       // longest pause between two attacks of a combo, in seconds
    float FlagstoneDropAngle = 0;  // degrees
    float FlagstoneTouchRadius = 0;
    float LevelRewardDropRadius = 0;
    std::vector<float> DamageRandomRange;  // how far damage numbers drift sideways: least, most
    float ComboKillTime = 0;               // seconds
    std::vector<float> BloodThreshold;     // shares of the health from which on a hit is shown as large, medium
    float DashCooldown = 0;                // seconds
    float GodlikeMakeDamageValue = 0;      // energy for a blow
    float GodlikeTakeDamageValue = 0;      // energy for a wound
    float EliteBloodElementRate = 0;       // how much larger the health bar of an elite is
    float InputCacheTime = 0;              // seconds that a touch stays good
    std::vector<std::string_view> QualityName;
    float MonsterGenPointMinDistance = 0;  // to the hero, in metres to the fourth power
    float RetreatDuration = 0;             // seconds
    float RetreatValue = 0;
    float MonsterBornDelay = 0;  // seconds, like the next two
    float MonsterBornPreDelay = 0;
    float MonsterGenDestroyDelay = 0;
    int ShopDescription1 = 0;  // a Localization, like the next two
    int ShopDescription2 = 0;
    int ShopDescription3 = 0;
    std::vector<std::string_view>
        HammerDropLevelSection;  // "2，4": first and last room, with a full-width comma between
    float ReflectMoveSpeeMultiplier = 0;
    std::string_view ShieldBrokenVFX;
    float ScanRadius = 0;
    std::string_view ReliveVFX;
    float AbilityAcquireVFXDelay = 0;  // seconds
};

}  // namespace Tables
