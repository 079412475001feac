/*
 * Lists the enumerators of the enums used by the table rows, one line for each enum, for the
 * description facility of the engine. The lists repeat what `Enumerations.h` declares, so a change
 * to an enum there has to be carried over here.
 */
#pragma once

#include "data/rows/Enumerations.h"
#include "engine/data/Describe.h"

/* There is no `None` in this list, nor in those of some other enums below, so code can't count on
   a neutral value in every enum. */
DESCRIBE_ENUM(Tables::OverlayType, DontOverlay, Override, OverlayDuration, OverlayLevel);
DESCRIBE_ENUM(Tables::DramaTriggerType, None, LevelType, LevelID, MonsterID, BackSafetyWhenDeath, LevelCleared, Death,
              Rebirth, RecoverBySpring, AcquireFlagstone, Relive);
DESCRIBE_ENUM(Tables::DramaActType, None, Monologue, PaintingDialog, TranslucencePaintingAside, EventGraphAside);
DESCRIBE_ENUM(Tables::SectionPlayMode, None, Sequential, Random);
/* `TodayRebirthTime` and `TodayReliveTime` are spelled differently from the archive's
   `ToadyRebirthTimes` and `ToadyReliveTimes`; a search for one misses the other. */
DESCRIBE_ENUM(Tables::DramaConditionType, None, Role, TargetTypeLevelEnterTime, TargetIdLevelEnterTime, DeathTime,
              ContinuousDeathTime, SourceOfLethalDamage, LevelProgressLastDeath, TotalRebirthTime, TodayRebirthTime,
              SpringRecoverTime, AcquireFlagstoneTime, TotalReliveTime, TodayReliveTime, Monster);
DESCRIBE_ENUM(Tables::GodType, None, Zeus, Athena, Hephaistos, Hermes);
DESCRIBE_ENUM(Tables::WishCategory, God, Authority, Hammer);
DESCRIBE_ENUM(Tables::WishType, Main, Minor, Legend, Double);
DESCRIBE_ENUM(Tables::WishSlot, None, NormalAttack, SpecialAttack, Dash, Befall);
DESCRIBE_ENUM(Tables::VariableValueType, Number, Percent);
/* `Boss` and `MiniBoss` also occur in `MonsterCategory`. The enums are separate, so a room's type
   and a monster's category must not be mixed up. */
DESCRIBE_ENUM(Tables::LevelType, None, Home, Transition, Encounter, Boss, Safety, Rewards, MiniBoss, DoubleBlessing,
              Recover, Store, Chaos, StoryLine, Challenge);
DESCRIBE_ENUM(Tables::LevelGenIntervalType, None, Generate, Enter);
DESCRIBE_ENUM(Tables::EntranceDir, None, LeftSide, RightSide);
DESCRIBE_ENUM(Tables::MonsterType, None, CloseRange, LongRange, Sprint);
DESCRIBE_ENUM(Tables::MonsterGenType, None, Template, Algorithm);
DESCRIBE_ENUM(Tables::MonsterCategory, None, Normal, MiniBoss, Boss, Summoned);
DESCRIBE_ENUM(Tables::MonsterActType, None, Ground, Sky);
DESCRIBE_ENUM(Tables::BodyType, Thin, Mid, Fat);
DESCRIBE_ENUM(Tables::PropCategory, InGame, Meta);
DESCRIBE_ENUM(Tables::PropType, BlasphemyFlagstone, BuildingMaterials, IntensifyGuava, RemouldHammer, BloodCrystal);
DESCRIBE_ENUM(Tables::BodyMaterial, None, Meat, Metal, Shield, EnergyBall, Hero);
DESCRIBE_ENUM(Tables::SkillType, None, NormalAttack, SpecialAttack, Godlike, DashNormalAttack, DashSpecialAttack, Dash);
