/*
 * Names the coded values that the row structs keep in their columns, such as a wish's category or
 * a room's type. Members without an explicit number count on from the one before, so the position
 * in a list is the stored value. Lists that open with None or another usable member start at 0,
 * the value that a row's empty braces give, while a few start at 1 and have no member for 0.
 */
#pragma once

// Data files and saves store these as numbers: new members go to the end.
namespace Tables {

enum class OverlayType { DontOverlay, Override, OverlayDuration, OverlayLevel };
enum class DramaTriggerType {
    None,
    LevelType,
    LevelID,
    MonsterID,
    BackSafetyWhenDeath,
    LevelCleared,
    Death,
    Rebirth,
    RecoverBySpring,
    AcquireFlagstone,
    Relive
};
enum class DramaActType { None, Monologue, PaintingDialog, TranslucencePaintingAside, EventGraphAside };
enum class SectionPlayMode { None, Sequential, Random };
enum class DramaConditionType {
    None,
    Role,
    TargetTypeLevelEnterTime,
    TargetIdLevelEnterTime,
    DeathTime,
    ContinuousDeathTime,
    SourceOfLethalDamage,
    LevelProgressLastDeath,
    TotalRebirthTime,
    TodayRebirthTime,
    SpringRecoverTime,
    AcquireFlagstoneTime,
    TotalReliveTime,
    TodayReliveTime,
    Monster
};
enum class GodType { None, Zeus, Athena, Hephaistos, Hermes };
// Starts at 1, so empty braces would give a value without a name; GodWish therefore sets God as
// its default.
enum class WishCategory { God = 1, Authority, Hammer };
enum class WishType { Main = 1, Minor, Legend, Double };
enum class WishSlot { None, NormalAttack, SpecialAttack, Dash, Befall };
enum class VariableValueType { Number = 1, Percent };
// The room texts in TextId follow this order at 320 plus the value: Boss is 4 and its text is 324.
enum class LevelType {
    None,
    Home,
    Transition,
    Encounter,
    Boss,
    Safety,
    Rewards,
    MiniBoss,
    DoubleBlessing,
    Recover,
    Store,
    Chaos,
    StoryLine,
    Challenge
};
enum class LevelGenIntervalType { None, Generate, Enter };
enum class EntranceDir { None, LeftSide, RightSide };
enum class MonsterType { None, CloseRange, LongRange, Sprint };
enum class MonsterGenType { None, Template, Algorithm };
enum class MonsterCategory { None, Normal, MiniBoss, Boss, Summoned };
enum class MonsterActType { None, Ground, Sky };
// There is no None here, so a row that sets no body counts as Thin.
enum class BodyType { Thin, Mid, Fat };
enum class PropCategory { InGame = 1, Meta };
enum class PropType { BlasphemyFlagstone = 1, BuildingMaterials, IntensifyGuava, RemouldHammer, BloodCrystal };
enum class BodyMaterial { None, Meat, Metal, Shield, EnergyBall, Hero };
enum class SkillType { None, NormalAttack, SpecialAttack, Godlike, DashNormalAttack, DashSpecialAttack, Dash };

}  // namespace Tables
