/*
 * Describes the members of each table row, so that generic code can go through them without
 * knowing the struct. The position of a name is what ties a member to its data, so a line here,
 * its struct and the data file have to change together. Inserting or moving a name shifts all
 * later ones, even where the new member would fit better beside a related one. Many rows repeat
 * groups of members, and there a missing name would shift the rest of the groups.
 */
#pragma once

#include "data/rows/Rows.h"
#include "engine/data/Describe.h"

// The fields of all tables, in their order in the data file: a field's index is its number there. New fields go to the
// end of their row.

DESCRIBE(Tables::Authority, (), ID, RoleID, Name);

// Each stage takes three names: distance, pool and weights. Stage n starts at the name 3n, counted
// from 1, so stage 2 starts at the sixth and stage 4 at the twelfth.
DESCRIBE(Tables::BossSkill, (), ID, BossID, Stage1Distance, Stage1SkillPool, Stage1SkillWeight, Stage2Distance,
         Stage2SkillPool, Stage2SkillWeight, Stage3Distance, Stage3SkillPool, Stage3SkillWeight, Stage4Distance,
         Stage4SkillPool, Stage4SkillWeight);

// Names and values alternate from the fourth name on. Pair n takes the places 4 + 2n and 5 + 2n,
// so pair 2 is eighth and ninth.
DESCRIBE(Tables::Buff, (), ID, Name, OverlayType, VariableName0, VariableValue0, VariableName1, VariableValue1,
         VariableName2, VariableValue2, VariableName3, VariableValue3, VariableName4, VariableValue4);

// `LevelRoom` has a `MonsterGenAlgorithmID` too; the one here serves the rooms that have none of
// their own.
DESCRIBE(Tables::Chapter, (), ID, FollowUpChapterID, Themes, LevelRoomNum, DistributionSections, IsFirstChapter,
         TargetMetaRewardsRatio, UnEliteableSection, MonsterGenAlgorithmID, ReflectPower, RetreatPower);

// The names must be those of the struct's members, so `RnageEnd` is spelled as it is declared
// there. The end is exclusive: a range from 3 to 5 covers 3 and 4.
DESCRIBE(Tables::ComboKill, (), ID, RangeBegin, RnageEnd, Weight);

DESCRIBE(Tables::Drama, (), ID, SentenceList, TriggerType, Conditions, ActType, SectionPlayMode);

DESCRIBE(Tables::DramaCondition, (), ID, Type, RoleId, MonsterId, LevelType, LevelId, FlagstoneId, Time);

DESCRIBE(Tables::DramaSentence, (), ID, ActorID, Tachie, Voice, NextID, Text, ViewTimeLength);

DESCRIBE(Tables::Flagstone, (), ID, GodType, DropResPath, GodName, GodTitle, AlgorithmID, RewardTipsResPath);

// Has no `ID`, unlike most rows; it starts with the god. `LevelBase`, `MonsterWaveRatio`,
// `RoleLevelProperty` and `Global` have none either.
DESCRIBE(Tables::GodEnergy, (), GodType, MaxValue, SlotCount);

// The eight pairs of variables close the row: pair n takes the places 26 + 2n and 27 + 2n, counted
// from 1, up to 40 and 41 for pair 7.
DESCRIBE(Tables::GodWish, (), ID, Icon, Category, GodType, WishType, WishSlot, BelongRole, Authority, Name, Description,
         LevelList, QualityList, Layer, PrepositionGroups, PrepositionCounts, Exclusions, UnlockRoleLevel, UnlockProps,
         UnlockPropNum, UnlockReward, UnlockRewardNum, MaxLevelReward, MaxLevelRewardNum, DisplayVariableName,
         VarValueType, VariableName0, VariableValue0, VariableName1, VariableValue1, VariableName2, VariableValue2,
         VariableName3, VariableValue3, VariableName4, VariableValue4, VariableName5, VariableValue5, VariableName6,
         VariableValue6, VariableName7, VariableValue7);

// The first three weights end in `RandonWeight`, the others in `RandomWeight`; a search for one
// spelling misses the rest.
DESCRIBE(Tables::GodWishAlgorithm, (), ID, DoubleWishRandonWeight, LegendWishRandonWeight, CommonWishRandonWeight,
         NotFullMainWishRandomWeight, NotFullMinorWishRandomWeight, FullMainWishRandomWeight, FullMinorWishRandomWeight,
         FirstLayerMinorRandomWeight, SecondLayerMinorRandomWeight, EmptySlotRandomWeight, NotEmptySlotRandomWeight,
         WhiteQualityRandomWeight, BlueQualityRandomWeight, PurpleQualityRandomWeight, OrangeQualityRandomWeight,
         NormalAttackRandomWeight, SpecialAttackRandomWeight, DashRandomWeight, BefallRandomWeight,
         OtherMinorRandomWeight);

// Two more members follow the pairs here. A ninth pair would have to go behind
// `UpLevelRequiredPropNum`, apart from the other eight.
DESCRIBE(Tables::GodWishLevel, (), ID, VariableName0, VariableValue0, VariableName1, VariableValue1, VariableName2,
         VariableValue2, VariableName3, VariableValue3, VariableName4, VariableValue4, VariableName5, VariableValue5,
         VariableName6, VariableValue6, VariableName7, VariableValue7, UpLevelRequiredProp, UpLevelRequiredPropNum);

// The same eight pairs as in `GodWishLevel`, but nothing follows them, so the two rows agree only
// in their first 17 names.
DESCRIBE(Tables::GodWishQuality, (), ID, VariableName0, VariableValue0, VariableName1, VariableValue1, VariableName2,
         VariableValue2, VariableName3, VariableValue3, VariableName4, VariableValue4, VariableName5, VariableValue5,
         VariableName6, VariableValue6, VariableName7, VariableValue7);

// The weights come in twos, main before minor, for the first, second and third time.
DESCRIBE(Tables::IntensifyAlgorithm, (), ID, IntensifyLevel, FirstTimeMainRandomWeight, FirstTimeMinorRandomWeight,
         SecondTimeMainRandomWeight, SecondTimeMinorRandomWeight, ThirdTimeMainRandomWeight,
         ThirdTimeMinorRandomWeight);

DESCRIBE(Tables::LevelBase, (), Type, GenIntervalType, GenIntervalValue, CanDropPropCategory, TypePreviewRes);

DESCRIBE(Tables::LevelDistributionSection, (), ID, LevelType, SectionMin, SectionMax, CertainlyGenerate, RandomWeight,
         Priority, CanGenerateTimes, CanEnterTimes);

DESCRIBE(Tables::LevelRoom, (), ID, ThemeID, LevelType, SceneRes, MonsterGenGroups, MonsterGroupRandomWeight,
         MonsterGenAlgorithmID, IsRepeatable, EntranceDirs, ExitDirs, InGameRewards, MetaRewards, GodWishAlgorithmID,
         IntensifyAlgorithmID);

DESCRIBE(Tables::Localization, (), ID, Chinese, English);

// Attack and health come once for normal monsters and once for elites; the shield is listed for
// elites only.
DESCRIBE(Tables::Monster, (), ID, Name, ThemeID, Category, Type, ActType, Res, DifficultyRating, EliteDifficultyRating,
         MaxAlive, NormalAttack, NormalHP, EliteAttack, EliteHP, EliteShield, Speed, AIParam, Logic, Skills, Body,
         BodyMass, Material, CanBeRetreated, CanBeInterrupt, CanFly);

DESCRIBE(Tables::MonsterAI, (), ID, PursueRange, HangoutRange, HangoutIdleTime, FoundEnemyStopTime, PartnerNotifyRange,
         ForceAttackTime, AttackRange, RetreatDistance, RetreatMaxDistance, RetreatMaxTime, FindObstacleMaxRange,
         FindObstacleMaxTime, HitStopTime, MissingStopTime);

DESCRIBE(Tables::MonsterGenAlgorithm, (), ID, BaseDifficultyScore, DifficultyScoreIncrement, MinMonsterWaveNum,
         MaxMonsterWaveNum, MaxEliteTypeNum, EliteCoefficient, MinCommonMonsterTypeNum, MaxCommonMonsterTypeNum,
         FluctuateCoefficient, ActiveEnemyBase, ActiveEnemyIncrement, MaxActiveEnemy, ChallengeTimeLength,
         ChallengeDifficultyCoefficient, MinChallengeDifficulty);

// Each wave takes three names: monsters, their numbers and elite status. Wave n starts at the name
// 3n - 1, so wave 1 starts at the second and wave 6 at the seventeenth.
DESCRIBE(Tables::MonsterGroup, (), ID, FirstWaveMonsters, FirstWaveMonsterNum, FirstWaveEliteStatus, SecondWaveMonsters,
         SecondWaveMonsterNum, SecondWaveEliteStatus, ThirdWaveMonsters, ThirdWaveMonsterNum, ThirdWaveEliteStatus,
         FourthWaveMonsters, FourthWaveMonsterNum, FourthWaveEliteStatus, FifthWaveMonsters, FifthWaveMonsterNum,
         FifthWaveEliteStatus, SixthWaveMonsters, SixthWaveMonsterNum, SixthWaveEliteStatus);

DESCRIBE(Tables::MonsterWaveRatio, (), WaveCount, RatioDistribution);

DESCRIBE(Tables::Prop, (), ID, Type, Category, DropResPath, RewardTipsResPath, Alias, Value);

DESCRIBE(Tables::Role, (), ID, Name, Res, HeadPortrait, CanNormalAttackByHold, NormalAttackAbility,
         SpecialAttackAbility, DashNormalAttackAbility, DashSpeciallAttackAbility, CanDashByHold, DashAbilityID,
         DashCount, RotationSpeed, BasicMovementSpeed, MovementAcceleration, Health, ShowVideo, Backstory, Material,
         ShowRes, BodyType, BodyMass, TouchBoardTimeline, JumpTimeline, FallTimeline);

DESCRIBE(Tables::RoleLevelProperty, (), RoleID, Level, Health, InitialGold, RebirthTime, Exp, Rewards, NumOfReward);

DESCRIBE(Tables::RoleResource, (), ID, Res, Material);

// The pairs start at the fifth name here, so pair n takes the places 5 + 2n and 6 + 2n. The offset
// differs from row to row, and places can't be carried over from `Buff` or `GodWish`.
DESCRIBE(Tables::Skill, (), ID, Name, Type, CollingTime, VariableName0, VariableValue0, VariableName1, VariableValue1,
         VariableName2, VariableValue2, VariableName3, VariableValue3, VariableName4, VariableValue4, VariableName5,
         VariableValue5, VariableName6, VariableValue6, VariableName7, VariableValue7);

// Gathers settings of many kinds in one row, so their order follows no grouping: `ComboInterval`
// and `ComboKillTime` stand apart. A new setting goes to the end, not beside its relatives.
DESCRIBE(Tables::Global, (), InitPower, RegularGenInterval, ChallengeGenInterval, HermesChance, OwnedGodWishChance,
         InGameRewardRandomWeight, MetaRewardRandomWeight, ComboInterval, FlagstoneDropAngle, FlagstoneTouchRadius,
         LevelRewardDropRadius, DamageRandomRange, ComboKillTime, BloodThreshold, DashCooldown, GodlikeMakeDamageValue,
         GodlikeTakeDamageValue, EliteBloodElementRate, InputCacheTime, QualityName, MonsterGenPointMinDistance,
         RetreatDuration, RetreatValue, MonsterBornDelay, MonsterBornPreDelay, MonsterGenDestroyDelay, ShopDescription1,
         ShopDescription2, ShopDescription3, HammerDropLevelSection, ReflectMoveSpeeMultiplier, ShieldBrokenVFX,
         ScanRadius, ReliveVFX, AbilityAcquireVFXDelay);
