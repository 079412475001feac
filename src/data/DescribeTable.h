#pragma once

#include "data/Table.h"
#include "engine/data/Describe.h"

DESCRIBE(Tables::Table, (), Authority, BossSkill, Buff, Chapter, ComboKill, Drama, DramaCondition, DramaSentence,
         Flagstone, GodEnergy, GodWish, GodWishAlgorithm, GodWishLevel, GodWishQuality, IntensifyAlgorithm, LevelBase,
         LevelDistributionSection, LevelRoom, Localization, Monster, MonsterAI, MonsterGenAlgorithm, MonsterGroup,
         MonsterWaveRatio, Prop, Role, RoleLevelProperty, RoleResource, Skill, Global, AuthorityByID, BossSkillByID,
         BuffByID, ChapterByID, ComboKillByID, DramaByID, DramaConditionByID, DramaSentenceByID, FlagstoneByID,
         FlagstoneByGodType, GodEnergyByGodType, GodWishByID, GodWishAlgorithmByID, GodWishLevelByID,
         GodWishQualityByID, IntensifyAlgorithmByID, LevelBaseByType, LevelDistributionSectionByID, LevelRoomByID,
         LocalizationByID, MonsterByID, MonsterAIByID, MonsterGenAlgorithmByID, MonsterGroupByID,
         MonsterWaveRatioByWaveCount, PropByID, PropByType, RoleByID, RoleResourceByID, SkillByID);
