#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

// The player's progress between two runs of the program. A record with only default values isn't stored: an optional
// one is read back as std::nullopt, and one in a list is missing afterwards. The file numbers the fields by their
// order, so new ones go to the end of their record.
namespace Arhive {

struct Vector3 {
    float X = 0, Y = 0, Z = 0;
};

struct LevelAccessData {
    int LevelId = 0;
    int AccessTime = 0;  // how often the room was entered
};

struct FlagstoneAcquireData {
    int FlagstoneId = 0;
    int AcquiredTimes = 0;
};

struct DramaData {
    int DramaId = 0;
    std::vector<int> TriggeredSentences;  // ids of the sections that were played
};

// One hero's record, for the conditions of dramas.
struct GamePlayData {
    int RoleId = 0;
    float CurrentHealth = 0;
    float MaxHealth = 0;
    int LeftReliveCount = 0;
    int DeathTimes = 0;
    int ContinuousDeathTimes = 0;  // since the last completed run
    int SourceOfLethalDamage = 0;  // id of the monster
    int LevelIDWhenDeath = 0;
    int TotalRebirthTimes = 0;  // how often the hero returned to the hub after a death
    int ToadyRebirthTimes = 0;
    int TotalReliveTimes = 0;  // how often the hero was revived on the spot
    int ToadyReliveTimes = 0;
    int SpringRecoverTimes = 0;
    std::int64_t LastTimeRebirthTs = 0;  // seconds since 1970
    std::int64_t LastTimeReliveTs = 0;   // seconds since 1970
    std::vector<LevelAccessData> LevelAccessDatas;
    std::vector<FlagstoneAcquireData> FlagstoneAcquireDatas;
    std::vector<DramaData> TriggeredDramas;
};

struct Ability {  // an owned wish
    int ID = 0;
    int Level = 0;
    int Quality = 0;
};

struct Reward {
    int RewardPropId = 0;  // -1: no reward
    int SecondaryId = 0;
};

struct RewardDrop {
    Reward RewardProp;
    Vector3 RewardDropPosition;
};

// The progress of the current run.
struct Level {
    int ChapterId = 0;
    int LevelIndex = 0;  // number of the room in its chapter, from 1
    int NextRoomRewardCategory = 0;
    int ChapterPassedRooms = 0;
    int TotalPassedRooms = 0;
    int MetaRewardAcquiredTimes = 0;
    int RoomID = 0;
    Reward RoomReward;
    bool IsLevelPassed = false;
    std::vector<RewardDrop> DroppedRewards;  // rewards that still lie in the room
};

struct LevelRoomGen {  // how often rooms of one type were offered and entered in this chapter
    int LevelType = 0;
    int GeneratedTimes = 0;
    int LastGenIndex = 0;
    int EnteredTimes = 0;
    int LastEnterIndex = 0;
};

struct RoomsOfEntranceDir {
    int EntranceDir = 0;
    std::vector<int> Rooms;
};

struct RoomsOfLevelType {
    int LevelType = 0;
    std::vector<RoomsOfEntranceDir> RoomPool;
};

// The pools from which the chapter's next rooms are drawn.
struct ChapterRoomGen {
    int ChapterID = 0;
    int BossRoomIndex = 0;
    int BossRoomEntranceDir = 0;
    std::string LastGenerateRoomRes;
    std::vector<LevelRoomGen> GenerateRoomData;
    std::vector<RoomsOfLevelType> ReplenishRoomsPool;  // repeatable rooms, which refill an empty selectable pool
    std::vector<RoomsOfLevelType> SelectableRoomsPool;
};

struct ArchiveData {
    std::string Name;
    std::vector<GamePlayData> RolesGameplayData;
    std::vector<int> UnLockRoles;
    int NowRoleId = 0;
    bool IsGuideEnd = false;
    bool HasSeenFirstTimeDrama = false;
    bool IsNotFirstJump = false;
    Vector3 RolePosition;
    std::vector<Ability> OwnedAbilities;
    std::optional<Level> LevelData;  // std::nullopt before the first run
    std::optional<ChapterRoomGen> RoomGenData;
    bool IsArtemisStyleChoose = false;
    int GamePassedTime = 0;  // number of bosses beaten
    int UserType = 0;        // 0: unknown, 1: hard-core, 2: casual
};

}  // namespace Arhive
