/*
 * Gives `ArchiveReader` and `ArchiveWriter` the members of each saved record through
 * `ForEachMember`. The file holds only numbers, no names: renaming a member keeps old saves
 * readable, while moving or removing one shifts the numbers after it.
 */
#pragma once

#include "data/archive/ArchiveData.h"
#include "engine/data/Describe.h"

// The fields of the save archive. Their numbers in the file follow this order, from 1 on, so new fields go to the end
// of their record.

DESCRIBE(Arhive::ArchiveData, (), Name, RolesGameplayData, UnLockRoles, NowRoleId, IsGuideEnd, HasSeenFirstTimeDrama,
         IsNotFirstJump, RolePosition, OwnedAbilities, LevelData, RoomGenData, IsArtemisStyleChoose, GamePassedTime,
         UserType);
// `LevelAccessDatas` is field 16, the first here whose tag takes two bytes (16 * 8 = 128).
DESCRIBE(Arhive::GamePlayData, (), RoleId, CurrentHealth, MaxHealth, LeftReliveCount, DeathTimes, ContinuousDeathTimes,
         SourceOfLethalDamage, LevelIDWhenDeath, TotalRebirthTimes, ToadyRebirthTimes, TotalReliveTimes,
         ToadyReliveTimes, SpringRecoverTimes, LastTimeRebirthTs, LastTimeReliveTs, LevelAccessDatas,
         FlagstoneAcquireDatas, TriggeredDramas);
DESCRIBE(Arhive::LevelAccessData, (), LevelId, AccessTime);
DESCRIBE(Arhive::FlagstoneAcquireData, (), FlagstoneId, AcquiredTimes);
DESCRIBE(Arhive::DramaData, (), DramaId, TriggeredSentences);
DESCRIBE(Arhive::Level, (), ChapterId, LevelIndex, NextRoomRewardCategory, ChapterPassedRooms, TotalPassedRooms,
         MetaRewardAcquiredTimes, RoomID, RoomReward, IsLevelPassed, DroppedRewards);
// Swapping two names whose values share a wire type would raise no error: old saves would load
// with the values exchanged.
DESCRIBE(Arhive::Reward, (), RewardPropId, SecondaryId);
DESCRIBE(Arhive::RewardDrop, (), RewardProp, RewardDropPosition);
DESCRIBE(Arhive::Ability, (), ID, Level, Quality);
// A coordinate of exactly zero is left out of the file, so a position may have fewer than three
// fields.
DESCRIBE(Arhive::Vector3, (), X, Y, Z);
DESCRIBE(Arhive::ChapterRoomGen, (), ChapterID, BossRoomIndex, BossRoomEntranceDir, LastGenerateRoomRes,
         GenerateRoomData, ReplenishRoomsPool, SelectableRoomsPool);
DESCRIBE(Arhive::LevelRoomGen, (), LevelType, GeneratedTimes, LastGenIndex, EnteredTimes, LastEnterIndex);
DESCRIBE(Arhive::RoomsOfLevelType, (), LevelType, RoomPool);
DESCRIBE(Arhive::RoomsOfEntranceDir, (), EntranceDir, Rooms);
