/*
 * Decides which room comes next, using lists and counters that are kept in the save.
 * `LoadChapterRoomPool` fills the lists for a chapter, `GetLevelRoomType` chooses a type and
 * refills its list, and `GetLevelRoom` then picks a room from that list, so the type has to be
 * asked for first. `RemoveRoomFromPool` takes a room's scene out of the lists. After `BeginExits`
 * all of this works on a copy, which `AddLevelEnteredTime` moves into the save.
 */
#include "levels/run/ChapterDataHandler.h"

#include <algorithm>

#include "core/helpers/RandomUtility.h"
#include "core/systems/SystemController.h"
#include "data/ArchiveSystem.h"
#include "data/DataTableSystem.h"
#include "engine/base/Random.h"
#include "levels/GameLevelSystem.h"
#include "levels/run/FindOrAdd.h"

namespace Ashvane {

namespace {

int TotalPassedRooms() {
    const auto& level = SystemController::ArchiveSystem->GetNowUserArchive().LevelData;
    return level ? level->TotalPassedRooms : 0;
}

// Possible in a save made with other tables.
bool IsUnknown(int roomID) { return Table().LevelRoomByID.Find(roomID) == nullptr; }

}  // namespace

Arhive::ChapterRoomGen& ChapterDataHandler::RoomGenData() {
    // While a copy exists, every read and write goes to it. Don't keep the returned reference
    // across `BeginExits`, `AddLevelEnteredTime` or `Reset`, which replace or drop the copy.
    if (m_WithExits) return *m_WithExits;
    auto& saved = SystemController::ArchiveSystem->GetNowUserArchive().RoomGenData;
    return saved ? *saved : saved.emplace();
}

void ChapterDataHandler::BeginExits() {
    // Dropping the old copy first makes `RoomGenData` return the saved data, so new draws start
    // from the save and not from earlier draws that were never used.
    m_WithExits.reset();
    m_WithExits = Arhive::ChapterRoomGen(RoomGenData());
}

Arhive::LevelRoomGen& ChapterDataHandler::FindTargetTypeRoomGenData(Tables::LevelType levelType) {
    return FindOrAdd(RoomGenData().GenerateRoomData, &Arhive::LevelRoomGen::LevelType, levelType);
}

Arhive::RoomsOfLevelType& ChapterDataHandler::FindTargetTypeRoomPool(RoomPoolType poolType,
                                                                     Tables::LevelType levelType) {
    auto& data = RoomGenData();
    auto& pool = poolType == RoomPoolType::Selectable ? data.SelectableRoomsPool : data.ReplenishRoomsPool;
    return FindOrAdd(pool, &Arhive::RoomsOfLevelType::LevelType, levelType);
}

ChapterDataHandler::Rooms& ChapterDataHandler::FindTargetEntranceDirRoomsFromPool(Arhive::RoomsOfLevelType& pool,
                                                                                  Tables::EntranceDir entranceDir) {
    return FindOrAdd(pool.RoomPool, &Arhive::RoomsOfEntranceDir::EntranceDir, entranceDir).Rooms;
}

ChapterDataHandler::Rooms& ChapterDataHandler::FindRooms(RoomPoolType poolType, Tables::LevelType levelType,
                                                         Tables::EntranceDir entranceDir) {
    return FindTargetEntranceDirRoomsFromPool(FindTargetTypeRoomPool(poolType, levelType), entranceDir);
}

void ChapterDataHandler::LoadChapterRoomPool(int chapterID) {
    const Tables::Chapter* const chapter = Table().ChapterByID.Find(chapterID);
    // An unknown chapter, or one without themes, leaves the old lists and the old chapter ID in
    // place.
    if (chapter == nullptr || chapter->Themes.empty()) return;
    auto& data = RoomGenData();
    data.ChapterID = chapterID;
    // Cleared before the rooms are added, since `AddToPools` sets it when it meets a boss room.
    data.BossRoomEntranceDir = 0;
    LoadBossRoomIndex(*chapter);
    data.SelectableRoomsPool.clear();
    data.ReplenishRoomsPool.clear();

    // Room types that no section of the chapter names are left out of the lists.
    const auto isOfChapter = [&](Tables::LevelType levelType) {
        return std::ranges::any_of(chapter->DistributionSections, [&](int id) {
            const Section* const section = Table().LevelDistributionSectionByID.Find(id);
            return section != nullptr && section->LevelType == levelType;
        });
    };
    // The theme is drawn once for each load, so all rooms in the lists share it. A single theme
    // needs no draw.
    const int count = int(chapter->Themes.size()),
              theme = chapter->Themes[count > 1 ? std::size_t(Engine::Random::Int(0, count)) : 0];
    for (const Tables::LevelRoom& room : Table().LevelRoom) {
        if (room.ThemeID == theme && isOfChapter(room.LevelType)) AddToPools(room);
    }
}

void ChapterDataHandler::ReloadChapter(int chapterID) {
    Arhive::ChapterRoomGen& data = RoomGenData();
    // Resets everything but the scene of the last room, which `RefillRooms` needs so that the
    // reloaded chapter doesn't offer the same scene again.
    data = {.LastGenerateRoomRes = data.LastGenerateRoomRes};
    LoadChapterRoomPool(chapterID);
}

void ChapterDataHandler::LoadBossRoomIndex(const Tables::Chapter& chapter) {
    for (const int id : chapter.DistributionSections) {
        const Section* const section = Table().LevelDistributionSectionByID.Find(id);
        if (section != nullptr && section->LevelType == Tables::LevelType::Boss) {
            // The first level at which the boss may come; `GetLevelRoom` uses it to recognise the
            // level before. If the chapter has several boss sections, the last one counts.
            RoomGenData().BossRoomIndex = section->SectionMin;
        }
    }
}

void ChapterDataHandler::AddToPools(const Tables::LevelRoom& room) {
    if (room.LevelType == Tables::LevelType::Boss && !room.EntranceDirs.empty()) {
        // Only the first entrance of a boss room is noted, and a later boss room of the theme
        // replaces an earlier one.
        RoomGenData().BossRoomEntranceDir = int(room.EntranceDirs.front());
    }
    // A room is listed once for each entrance: a repeatable room with two entrances makes four
    // entries, two in each pool.
    for (const Tables::EntranceDir entranceDir : room.EntranceDirs) {
        FindRooms(RoomPoolType::Selectable, room.LevelType, entranceDir).push_back(room.ID);
        if (room.IsRepeatable) FindRooms(RoomPoolType::Replenish, room.LevelType, entranceDir).push_back(room.ID);
    }
}

Tables::LevelType ChapterDataHandler::GetLevelRoomType(int chapterID, int levelIndex,
                                                       Tables::PropCategory rewardCategory,
                                                       Tables::EntranceDir entranceDir) {
    const Tables::Chapter* const chapter = Table().ChapterByID.Find(chapterID);
    if (chapter == nullptr) return Tables::LevelType::None;
    // Loads the lists on demand when the chapter changes. `Reset` relies on this too.
    if (chapterID != RoomGenData().ChapterID) LoadChapterRoomPool(chapterID);

    std::vector<const Section*> candidates;
    for (const int id : chapter->DistributionSections) {
        const Section* const section = Table().LevelDistributionSectionByID.Find(id);
        if (section != nullptr && IsLevelCanGenerateNow(*section, levelIndex, rewardCategory, entranceDir)) {
            candidates.push_back(section);
        }
    }
    const Section* const chosen = ChooseSection(candidates, levelIndex);
    if (chosen == nullptr) return Tables::LevelType::None;
    Arhive::LevelRoomGen& counts = FindTargetTypeRoomGenData(chosen->LevelType);
    // Counted as soon as the type is drawn, not when the room is entered. If the draw was made on
    // the copy, the next `BeginExits` forgets it.
    counts.GeneratedTimes++;
    counts.LastGenIndex = TotalPassedRooms();
    return chosen->LevelType;
}

// Chooses a section that must come by now, or else draws one by weight.
const ChapterDataHandler::Section* ChapterDataHandler::ChooseSection(const std::vector<const Section*>& candidates,
                                                                     int levelIndex) {
    const Section* due = nullptr;
    std::vector<RandomWeightObject> weights;
    for (const Section* const section : candidates) {
        // A section is due at its last possible level if its type has not come yet: with a range
        // of 3 to 6, it is drawn by weight up to level 5 and forced at 6. Among several due
        // sections the highest priority wins, and the first one on a tie.
        const bool isDue = section->CertainlyGenerate && section->SectionMax == levelIndex &&
                           GetLevelGeneratedTimes(section->LevelType) == 0;
        if (isDue && (due == nullptr || section->Priority > due->Priority)) due = section;
        weights.push_back({section->ID, section->RandomWeight});
    }
    if (due != nullptr) return due;
    const RandomWeightObject* const drawn = RandomUtility::WeightRandom(weights);
    // The weights stand in the same order as the candidates, so the position of the drawn weight
    // is also the index of its section. Nothing drawn gives null, which the caller turns into the
    // type `None`.
    return drawn != nullptr ? candidates[std::size_t(drawn - weights.data())] : nullptr;
}

bool ChapterDataHandler::IsLevelCanGenerateNow(const Section& section, int levelIndex,
                                               Tables::PropCategory rewardCategory, Tables::EntranceDir entranceDir) {
    // Both ends of the range belong to the section.
    if (levelIndex < section.SectionMin || levelIndex > section.SectionMax) return false;
    const Tables::LevelBase* const base = Table().LevelBaseByType.Find(section.LevelType);
    if (base == nullptr) return false;
    const auto& drops = base->CanDropPropCategory;
    // An empty list of categories allows every reward.
    if (!drops.empty() && std::ranges::find(drops, rewardCategory) == drops.end()) return false;
    const Arhive::LevelRoomGen counts = FindTargetTypeRoomGenData(section.LevelType);
    // A limit of 0 means no limit, here and in the next line.
    if (section.CanEnterTimes != 0 && counts.EnteredTimes >= section.CanEnterTimes) return false;
    if (section.CanGenerateTimes != 0 && counts.GeneratedTimes >= section.CanGenerateTimes) return false;
    // `RefillRooms` comes last because it changes the lists: only a section that has passed all
    // the other tests may cause a refill.
    return IsFarEnoughFromLast(section.LevelType) && RefillRooms(section.LevelType, entranceDir);
}

bool ChapterDataHandler::IsFarEnoughFromLast(Tables::LevelType levelType) {
    const Tables::LevelBase& base = Table().LevelBaseByType.At(levelType);
    if (base.GenIntervalValue <= 0) return true;
    // An interval without a way to count it rules the type out altogether.
    if (base.GenIntervalType == Tables::LevelGenIntervalType::None) return false;
    const Arhive::LevelRoomGen& counts = FindTargetTypeRoomGenData(levelType);
    const bool countsGenerated = base.GenIntervalType == Tables::LevelGenIntervalType::Generate;
    const int last = countsGenerated ? counts.LastGenIndex : counts.LastEnterIndex;
    // The distance must be greater than the interval: with an interval of 2 and the last one at 5,
    // 7 passed rooms are too few and 8 are enough.
    return TotalPassedRooms() - last > base.GenIntervalValue;
}

// Whether there is a room of this type other than the last one that was entered. Refills the list with repeatable rooms
// when it is empty.
bool ChapterDataHandler::RefillRooms(Tables::LevelType levelType, Tables::EntranceDir entranceDir) {
    const auto isLast = [this](int id) {
        return Table().LevelRoomByID.At(id).SceneRes == RoomGenData().LastGenerateRoomRes;
    };
    Rooms& rooms = FindRooms(RoomPoolType::Selectable, levelType, entranceDir);
    // Unknown rooms go first, because `isLast` looks up each remaining ID in the table.
    std::erase_if(rooms, IsUnknown);
    // The last scene alone counts as an empty list. Without this the refill would be skipped, and
    // the removal below would leave nothing.
    if (rooms.size() == 1 && isLast(rooms.front())) rooms.clear();
    if (rooms.empty()) {
        // Copies the repeatable rooms, so their own list stays whole for the next refill.
        rooms = FindRooms(RoomPoolType::Replenish, levelType, entranceDir);
        std::erase_if(rooms, IsUnknown);
    }
    const auto last = std::ranges::find_if(rooms, isLast);
    if (last != rooms.end()) rooms.erase(last);
    return !rooms.empty();
}

bool ChapterDataHandler::IsCanBeBoosRoom(const Tables::LevelRoom& room) {
    // The only exit must have the same direction value as the noted entrance of the boss room.
    return room.ExitDirs.size() == 1 && int(room.ExitDirs.front()) == RoomGenData().BossRoomEntranceDir;
}

const Tables::LevelRoom* ChapterDataHandler::GetLevelRoom(int levelIndex, Tables::LevelType levelType,
                                                          Tables::EntranceDir entranceDir) {
    // Works on a copy, so that narrowing the choice for the boss doesn't remove rooms from the
    // kept list.
    Rooms rooms = FindRooms(RoomPoolType::Selectable, levelType, entranceDir);
    std::erase_if(rooms, IsUnknown);
    if (rooms.empty()) return nullptr;
    // The level just before the boss needs a room that leads to it: with a boss index of 10 this
    // is level 9. If the list has none, the first fitting repeatable room is taken, without a
    // draw, unless it is the current room or has the last scene. If that fails too, the result is
    // null.
    if (levelIndex + 1 == RoomGenData().BossRoomIndex) {
        std::erase_if(rooms, [this](int id) { return !IsCanBeBoosRoom(Table().LevelRoomByID.At(id)); });
        if (rooms.empty()) {
            for (const int id : FindRooms(RoomPoolType::Replenish, levelType, entranceDir)) {
                if (IsUnknown(id)) continue;
                const Tables::LevelRoom& room = Table().LevelRoomByID.At(id);
                const bool isNew = id != SystemController::GameLevelSystem->CurGameLevelID &&
                                   room.SceneRes != RoomGenData().LastGenerateRoomRes;
                if (isNew && IsCanBeBoosRoom(room)) return &room;
            }
            return nullptr;
        }
    }
    // The drawn room stays in the list until `RemoveRoomFromPool` is called with its scene.
    return &Table().LevelRoomByID.At(rooms[std::size_t(Engine::Random::Int(0, int(rooms.size())))]);
}

void ChapterDataHandler::AddLevelEnteredTime(Tables::LevelType levelType) {
    if (m_WithExits) {  // the hero has taken an exit, so the draws for the exits are kept
        // The copy is moved and dropped before the entry is counted, so that the counters below
        // are changed in the save.
        SystemController::ArchiveSystem->GetNowUserArchive().RoomGenData = std::move(*m_WithExits);
        m_WithExits.reset();
    }
    Arhive::LevelRoomGen& counts = FindTargetTypeRoomGenData(levelType);
    counts.EnteredTimes++;
    counts.LastEnterIndex = TotalPassedRooms();
}

void ChapterDataHandler::RemoveRoomFromPool(std::string_view sceneRes) {
    RoomGenData().LastGenerateRoomRes = sceneRes;
    for (Arhive::RoomsOfLevelType& ofType : RoomGenData().SelectableRoomsPool) {
        for (Arhive::RoomsOfEntranceDir& ofDir : ofType.RoomPool) {
            // Compares scenes and not IDs, and goes through every list, because a room with
            // several entrances stands in several of them. The repeatable rooms are left alone, so
            // a refill can bring the scene back.
            std::erase_if(ofDir.Rooms,
                          [&](int id) { return IsUnknown(id) || Table().LevelRoomByID.At(id).SceneRes == sceneRes; });
        }
    }
}

bool ChapterDataHandler::IsLastLevelOfTargetChapter(int chapterID, int levelIndex) {
    const Tables::Chapter* const chapter = Table().ChapterByID.Find(chapterID);
    // Levels beyond the chapter's number of rooms count as the last one too; an unknown chapter
    // gives false.
    return chapter != nullptr && levelIndex >= chapter->LevelRoomNum;
}

bool ChapterDataHandler::IsLastChapterOfGame(int chapterID) {
    const Tables::Chapter* const chapter = Table().ChapterByID.Find(chapterID);
    return chapter != nullptr && chapter->FollowUpChapterID == 0;
}

void ChapterDataHandler::Reset() {
    m_WithExits.reset();
    // The copy is dropped in any case, but the saved data is touched only when the archive reports
    // that its start has finished.
    if (!SystemController::ArchiveSystem->StartFinished()) return;
    auto& data = RoomGenData();
    // The chapter ID of -1 differs from that of a real chapter, so the next `GetLevelRoomType`
    // loads the lists anew. The two boss values are carried over, while the lists, the counters
    // and the last scene are not.
    data = {.ChapterID = -1, .BossRoomIndex = data.BossRoomIndex, .BossRoomEntranceDir = data.BossRoomEntranceDir};
}

}  // namespace Ashvane
