#include <set>

#include "Checker.h"
#include "Rules.h"
#include "data/RoomProcess.h"
#include "data/rows/DescribeEnumerations.h"

using namespace Tables;

namespace {

constexpr int Hub = 1000;

template <class T> bool Contains(const std::vector<T>& list, T value) { return std::ranges::count(list, value) > 0; }

void CheckRoom(Checker& check, const LevelRoom& room) {
    check.Require(room.LevelType != LevelType::None, room, &LevelRoom::LevelType, "a room needs a type");
    check.Require(room.LevelType == LevelType::Home || check.IsVisited(room.ThemeID), room, &LevelRoom::ThemeID,
                  "no chapter has this theme");
    const bool pays = Ashvane::RoomProcessOf(room.LevelType).RewardNum > 0;
    const char* const mistake = pays ? "a room of this type needs rewards" : "a room of this type has no rewards";
    check.Require(room.InGameRewards.empty() != pays, room, &LevelRoom::InGameRewards, mistake);
    check.Require(room.MetaRewards.empty() != pays, room, &LevelRoom::MetaRewards, mistake);
    check.Require(!pays || Contains(room.InGameRewards, PropType::BloodCrystal), room, &LevelRoom::InGameRewards,
                  "needs the blood crystal, which can be drawn whatever the hero owns");
    check.Require(room.LevelType != LevelType::Challenge || room.ExitDirs.size() == 1, room, &LevelRoom::ExitDirs,
                  "a challenge has one exit, or its second reward may find none that the doors don't promise");
    if (room.LevelType != LevelType::Boss) return;
    check.Require(!room.MonsterGenGroups.empty(), room, &LevelRoom::MonsterGenGroups, "a boss needs his group");
    check.Require(room.EntranceDirs.size() == 1, room, &LevelRoom::EntranceDirs, "a boss has one entrance");
    check.Require(room.ExitDirs.empty(), room, &LevelRoom::ExitDirs, "a run ends with the boss");
}

void CheckTypes(Checker& check) {
    const Tables::Table& table = check.Table();
    const LevelRoom* const hub = table.LevelRoomByID.Find(Hub);
    check.Require(hub != nullptr && hub->LevelType == LevelType::Home, "LevelRoom", "room 1000 must be the hub");
    for (const auto& [name, type] : Ashvane::Engine::EnumDescription<LevelType>::Values) {
        if (type == LevelType::None) continue;
        check.Require(table.LevelBaseByType.Find(type) != nullptr, "LevelBase", fmt::format("{} has no rules", name));
        check.Require(
            std::ranges::any_of(table.LevelRoom, [&](const LevelRoom& room) { return room.LevelType == type; }),
            "LevelRoom", fmt::format("no room is of the type {}", name));
    }
}

// Whether such a room can always be generated, whatever happened earlier in the run.
bool IsAlwaysPossible(const Tables::Table& table, const LevelDistributionSection& section, int index) {
    const LevelBase* const base = table.LevelBaseByType.Find(section.LevelType);
    return section.SectionMin <= index && index <= section.SectionMax && section.RandomWeight >= 1 &&
           section.CanGenerateTimes == 0 && section.CanEnterTimes == 0 && base != nullptr &&
           base->GenIntervalValue == 0 && base->CanDropPropCategory.empty();
}

int FirstBossRoom(const Tables::Table& table) {
    int first = std::numeric_limits<int>::max();
    for (const LevelDistributionSection& section : table.LevelDistributionSection) {
        if (section.LevelType == LevelType::Boss) first = std::min(first, section.SectionMin);
    }
    return first;
}

// The room before a boss is one whose only exit leads to the boss's entrance.
bool LeadsToBoss(const Tables::Table& table, const Chapter& chapter, LevelType type) {
    const auto isInChapter = [&](const LevelRoom& room, LevelType wanted) {
        return room.LevelType == wanted && Contains(chapter.Themes, room.ThemeID);
    };
    return std::ranges::any_of(table.LevelRoom, [&](const LevelRoom& boss) {
        return isInChapter(boss, LevelType::Boss) && std::ranges::any_of(table.LevelRoom, [&](const LevelRoom& room) {
                   return isInChapter(room, type) && room.ExitDirs == boss.EntranceDirs;
               });
    });
}

void CheckChapter(Checker& check, const Chapter& chapter) {
    const Tables::Table& table = check.Table();
    check.Require(!chapter.Themes.empty(), chapter, &Chapter::Themes, "a chapter needs a theme");
    std::vector<const LevelDistributionSection*> sections;
    bool hasBoss = false;
    for (const int id : chapter.DistributionSections) {
        const LevelDistributionSection* const section = table.LevelDistributionSectionByID.Find(id);
        if (section == nullptr) continue;
        sections.push_back(section);
        if (section->LevelType != LevelType::Boss) continue;
        hasBoss = true;
        check.Require(section->SectionMin == chapter.LevelRoomNum && section->SectionMax == chapter.LevelRoomNum &&
                          section->CertainlyGenerate,
                      *section, &LevelDistributionSection::SectionMin,
                      "the boss must stand in the chapter's last room");
    }
    check.Require(hasBoss == (chapter.FollowUpChapterID == 0), chapter, &Chapter::DistributionSections,
                  "a boss ends the run, so the last chapter has one and no other");
    const int beforeLast = chapter.LevelRoomNum - 1;
    for (const LevelDistributionSection* const section : sections) {
        const bool isBeforeBoss = hasBoss && section->SectionMin <= beforeLast && beforeLast <= section->SectionMax;
        check.Require(!isBeforeBoss || LeadsToBoss(table, chapter, section->LevelType), *section,
                      &LevelDistributionSection::LevelType,
                      "no room of this type has the boss's entrance as its only exit");
    }
    // The boss room's index is kept from chapter to chapter: the room before it would look for a way to a boss that
    // doesn't exist.
    check.Require(hasBoss || chapter.LevelRoomNum < FirstBossRoom(table) - 1, chapter, &Chapter::LevelRoomNum,
                  "a chapter without a boss must be at least two rooms shorter than the way to him");
    for (int index = 1; index <= chapter.LevelRoomNum; ++index) {
        check.Require(
            std::ranges::any_of(sections, [&](auto* section) { return IsAlwaysPossible(table, *section, index); }),
            chapter, &Chapter::DistributionSections, fmt::format("room {} may find no type that is possible", index));
    }
}

}  // namespace

void CheckRooms(Checker& check) {
    CheckTypes(check);
    for (const LevelRoom& room : check.Table().LevelRoom) CheckRoom(check, room);
    for (const Chapter& chapter : check.Table().Chapter) CheckChapter(check, chapter);
    check.Require(std::ranges::count(check.Table().Chapter, true, &Chapter::IsFirstChapter) == 1, "Chapter",
                  "IsFirstChapter: one chapter must be the first");
    for (const LevelDistributionSection& section : check.Table().LevelDistributionSection) {
        check.Require(section.RandomWeight == std::trunc(section.RandomWeight), section,
                      &LevelDistributionSection::RandomWeight, "must be whole: the draw counts whole units");
    }
}
