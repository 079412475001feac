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

// Chooses what lies behind the exits of a room: first the type of the next room, then the room. The rooms that are left
// to choose from, and how often each type came up, stand in the save.
class ChapterDataHandler : public BaseDataHandler {
public:
    // Selectable: may still come in this chapter. Replenish: may come again, once the others are used up.
    enum class RoomPoolType { Selectable, Replenish };

    void LoadChapterRoomPool(int chapterID);  // of one of the chapter's themes

    // What is drawn for the exits of a room counts once the hero has taken one of them. So a run that is resumed in
    // that room draws them anew from the same state.
    void BeginExits();
    Tables::LevelType GetLevelRoomType(int chapterID, int levelIndex, Tables::PropCategory rewardCategory,
                                       Tables::EntranceDir entranceDir);  // None: no type fits
    // None: there is no such room, or none that may stand before the boss's.
    const Tables::LevelRoom* GetLevelRoom(int levelIndex, Tables::LevelType levelType, Tables::EntranceDir entranceDir);

    // The hero has entered a room.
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

    std::optional<Arhive::ChapterRoomGen> m_WithExits;  // the save's data as it will be once an exit is taken
};

}  // namespace Ashvane
