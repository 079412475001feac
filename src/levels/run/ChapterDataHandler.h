#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "data/archive/ArchiveData.h"
#include "data/rows/Chapter.h"
#include "data/rows/LevelDistributionSection.h"
#include "data/rows/LevelRoom.h"
#include "levels/run/BaseDataHandler.h"

namespace Ashvane {

// Chooses the rooms behind the exits: first the type, then the room. The save holds the rooms that are left and how
// often each type has come.
class ChapterDataHandler : public BaseDataHandler {
public:
    // Selectable: rooms that may still come in this chapter. Replenish: repeatable rooms, used once the others have run
    // out.
    enum class RoomPoolType { Selectable, Replenish };

    void LoadChapterRoomPool(int chapterID);  // draws one of the chapter's themes and lists its rooms
    void ReloadChapter(int chapterID);        // the same, and forgets which rooms have come

    // Call it before drawing the exits of a room. The draws are saved once the hero takes an exit. A run that is
    // resumed in the same room therefore draws the exits from the same state.
    void BeginExits();
    // Draws the type of a room and counts it as generated. None when no type fits.
    Tables::LevelType GetLevelRoomType(int chapterID, int levelIndex, Tables::PropCategory rewardCategory,
                                       Tables::EntranceDir entranceDir);
    // Draws a room of this type. None when there is none, or none that may come before the boss's room.
    const Tables::LevelRoom* GetLevelRoom(int levelIndex, Tables::LevelType levelType, Tables::EntranceDir entranceDir);

    // Call both when the hero has entered a room.
    void AddLevelEnteredTime(Tables::LevelType levelType);
    void RemoveRoomFromPool(std::string_view sceneRes);

    static bool IsLastLevelOfTargetChapter(int chapterID, int levelIndex);
    static bool IsLastChapterOfGame(int chapterID);
    int GetLevelGeneratedTimes(Tables::LevelType levelType) {
        return FindTargetTypeRoomGenData(levelType).GeneratedTimes;
    }

    void Reset() override;

private:
    using Rooms = std::vector<int>;
    using Section = Tables::LevelDistributionSection;

    Arhive::ChapterRoomGen& RoomGenData();
    Arhive::LevelRoomGen& FindTargetTypeRoomGenData(Tables::LevelType levelType);
    Arhive::RoomsOfLevelType& FindTargetTypeRoomPool(RoomPoolType poolType, Tables::LevelType levelType);
    static Rooms& FindTargetEntranceDirRoomsFromPool(Arhive::RoomsOfLevelType& pool, Tables::EntranceDir entranceDir);
    Rooms& FindRooms(RoomPoolType poolType, Tables::LevelType levelType, Tables::EntranceDir entranceDir);

    void LoadBossRoomIndex(const Tables::Chapter& chapter);
    void AddToPools(const Tables::LevelRoom& room);

    bool IsLevelCanGenerateNow(const Section& section, int levelIndex, Tables::PropCategory rewardCategory,
                               Tables::EntranceDir entranceDir);
    bool IsFarEnoughFromLast(Tables::LevelType levelType);
    bool RefillRooms(Tables::LevelType levelType, Tables::EntranceDir entranceDir);
    const Section* ChooseSection(const std::vector<const Section*>& candidates, int levelIndex);
    bool IsCanBeBoosRoom(const Tables::LevelRoom& room);

    std::optional<Arhive::ChapterRoomGen> m_WithExits;  // a copy of the save's data with the draws for the exits
};

}  // namespace Ashvane
