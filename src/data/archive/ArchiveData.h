#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

// What is kept between two games. A record at its defaults isn't stored: it reads back as none, or is missing in its
// list.
namespace Arhive {

struct Vector3 {
    float X = 0, Y = 0, Z = 0;
};

struct LevelAccessData {
    int LevelId = 0;
    int AccessTime = 0;  // how often
};

struct FlagstoneAcquireData {
    int FlagstoneId = 0;
    int AcquiredTimes = 0;
};

struct DramaData {
    int DramaId = 0;
    std::vector<int> TriggeredSentences;  // already played
};

// What one hero has been through. Dramas ask for it.
struct GamePlayData {
    int RoleId = 0;
    float CurrentHealth = 0;
    float MaxHealth = 0;
    int LeftReliveCount = 0;
    int DeathTimes = 0;
    int ContinuousDeathTimes = 0;  // since the last run that was completed
    int SourceOfLethalDamage = 0;  // a monster
    int LevelIDWhenDeath = 0;
    int TotalRebirthTimes = 0;  // returns to the hub after a death
    int ToadyRebirthTimes = 0;
    int TotalReliveTimes = 0;  // deaths that another life made good
    int ToadyReliveTimes = 0;
    int SpringRecoverTimes = 0;
    std::int64_t LastTimeRebirthTs = 0;  // seconds since 1970
    std::int64_t LastTimeReliveTs = 0;   // the same
    std::vector<LevelAccessData> LevelAccessDatas;
    std::vector<FlagstoneAcquireData> FlagstoneAcquireDatas;
    std::vector<DramaData> TriggeredDramas;
};

struct Ability {  // a wish that is owned
    int ID = 0;
    int Level = 0;
    int Quality = 0;
};

struct Reward {
    int RewardPropId = 0;  // -1: none
    int SecondaryId = 0;
};

struct RewardDrop {
    Reward RewardProp;
    Vector3 RewardDropPosition;
};

// Where the run stands.
struct Level {
    int ChapterId = 0;
    int LevelIndex = 0;  // of the room in its chapter, from 1
    int NextRoomRewardCategory = 0;
    int ChapterPassedRooms = 0;
    int TotalPassedRooms = 0;
    int MetaRewardAcquiredTimes = 0;
    int RoomID = 0;
    Reward RoomReward;
    bool IsLevelPassed = false;
    std::vector<RewardDrop> DroppedRewards;  // still lying in the room
};

struct LevelRoomGen {  // how often rooms of one type came up in this chapter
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

// What the next rooms of the chapter are drawn from.
struct ChapterRoomGen {
    int ChapterID = 0;
    int BossRoomIndex = 0;
    int BossRoomEntranceDir = 0;
    std::string LastGenerateRoomRes;
    std::vector<LevelRoomGen> GenerateRoomData;
    std::vector<RoomsOfLevelType> ReplenishRoomsPool;  // fill up the selectable ones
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
    std::optional<Level> LevelData;  // none: no run was begun
    std::optional<ChapterRoomGen> RoomGenData;
    bool IsArtemisStyleChoose = false;
    int GamePassedTime = 0;  // bosses beaten
    int UserType = 0;        // 0: not known yet, 1: hard-core, 2: casual
};

}  // namespace Arhive
