#pragma once

#include <string_view>
#include <vector>

namespace Tables {

// Values that belong to the whole game. Only the first row is read.
struct Global {
    int InitPower = 0;                      // unused
    float RegularGenInterval = 0;           // seconds between two monsters, after the first wave
    float ChallengeGenInterval = 0;         // seconds between two monsters of the first wave
    std::vector<float> HermesChance;        // by the number of owned wishes of Hermes
    std::vector<float> OwnedGodWishChance;  // by the number of gods with owned wishes, from 1 on
    std::vector<float> InGameRewardRandomWeight;
    std::vector<float> MetaRewardRandomWeight;
    float ComboInterval = 0;       // longest pause between two attacks of a combo, in seconds
    float FlagstoneDropAngle = 0;  // degrees
    float FlagstoneTouchRadius = 0;
    float LevelRewardDropRadius = 0;
    std::vector<float> DamageRandomRange;  // smallest and largest sideways drift of damage numbers
    float ComboKillTime = 0;               // seconds
    std::vector<float> BloodThreshold;     // shares of the health from which a hit is shown as large and as medium
    float DashCooldown = 0;                // seconds
    float GodlikeMakeDamageValue = 0;      // energy for a hit that the hero lands
    float GodlikeTakeDamageValue = 0;      // energy for a hit that the hero takes
    float EliteBloodElementRate = 0;       // scale of an elite's health bar
    float InputCacheTime = 0;              // seconds for which an input waits to be carried out
    std::vector<std::string_view> QualityName;
    float MonsterGenPointMinDistance = 0;  // to the hero, in metres to the fourth power
    float RetreatDuration = 0;             // seconds
    float RetreatValue = 0;
    float MonsterBornDelay = 0;  // seconds, like the next two
    float MonsterBornPreDelay = 0;
    float MonsterGenDestroyDelay = 0;
    int ShopDescription1 = 0;  // id of a Localization row, like the next two
    int ShopDescription2 = 0;
    int ShopDescription3 = 0;
    // "2，4": first and last room, with a full-width comma in between.
    std::vector<std::string_view> HammerDropLevelSection;
    float ReflectMoveSpeeMultiplier = 0;
    std::string_view ShieldBrokenVFX;
    float ScanRadius = 0;
    std::string_view ReliveVFX;
    float AbilityAcquireVFXDelay = 0;  // seconds
};

}  // namespace Tables
