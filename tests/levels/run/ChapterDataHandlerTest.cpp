#include "levels/run/ChapterDataHandler.h"

#include <gmock/gmock.h>

#include <set>

#include "levels/RunTest.h"

namespace Ashvane {
namespace {

using Tables::EntranceDir;
using Tables::LevelType;
using Tables::PropCategory;

// Tests the rooms behind the exits of the first chapter.
class ChapterDataHandlerTest : public RunTest {
protected:
    static constexpr int Chapter = 1;

    ChapterDataHandlerTest() { m_Chapter.LoadChapterRoomPool(Chapter); }
    // Allows only the types of the calls so far, in the rooms 3 to 5 of the chapter.
    Tables::LevelDistributionSection& Allow(LevelType type) {
        auto& section = Change(
            *std::ranges::find(Table().LevelDistributionSection, type, &Tables::LevelDistributionSection::LevelType));
        section = {.ID = section.ID, .LevelType = type, .SectionMin = 3, .SectionMax = 5, .RandomWeight = 1};
        m_Sections.push_back(section.ID);
        Change(Table().ChapterByID.At(Chapter)).DistributionSections = m_Sections;
        return section;
    }
    LevelType Draw(int room, PropCategory reward = PropCategory::InGame) {
        return m_Chapter.GetLevelRoomType(Chapter, room, reward, EntranceDir::RightSide);
    }

    ChapterDataHandler& m_Chapter = m_Rules.Chapter;
    std::vector<int> m_Sections;
};

TEST_F(ChapterDataHandlerTest, ATypeOfRoomComesWithinItsLimits) {
    auto& section = Allow(LevelType::Rewards);
    section.CanEnterTimes = 2, section.CanGenerateTimes = 3;
    auto& base = Change(Table().LevelBaseByType.At(LevelType::Rewards));
    base.GenIntervalType = Tables::LevelGenIntervalType::Generate, base.GenIntervalValue = 2;
    Save().LevelData->TotalPassedRooms = 10;
    const struct {
        const char* Name;
        int Room;
        Arhive::LevelRoomGen Before;
        bool Comes;
    } cases[] = {{"too early", 2, {}, false},
                 {"the first room", 3, {}, true},
                 {"the last room", 5, {}, true},
                 {"too late", 6, {}, false},
                 {"shown twice", 4, {.GeneratedTimes = 2}, true},
                 {"shown three times", 4, {.GeneratedTimes = 3}, false},
                 {"entered once", 4, {.EnteredTimes = 1}, true},
                 {"entered twice", 4, {.EnteredTimes = 2}, false},
                 {"three rooms after the last one", 4, {.LastGenIndex = 7}, true},
                 {"two rooms after the last one", 4, {.LastGenIndex = 8}, false}};
    for (const auto& [name, room, before, comes] : cases) {
        Save().RoomGenData->GenerateRoomData = {before};
        Save().RoomGenData->GenerateRoomData[0].LevelType = int(LevelType::Rewards);
        EXPECT_EQ(Draw(room), comes ? LevelType::Rewards : LevelType::None) << name;
    }
    base.GenIntervalType = Tables::LevelGenIntervalType::Enter;
    for (const int entered : {7, 8}) {
        Save().RoomGenData->GenerateRoomData = {
            {.LevelType = int(LevelType::Rewards), .LastGenIndex = 15 - entered, .LastEnterIndex = entered}};
        EXPECT_EQ(Draw(4), entered == 7 ? LevelType::Rewards : LevelType::None) << "entered after " << entered;
    }
    Save().RoomGenData->GenerateRoomData.clear();
    EXPECT_EQ(Draw(4, PropCategory::Meta), LevelType::None) << "these rooms give nothing that lasts";
}

TEST_F(ChapterDataHandlerTest, RequiredRoomTypesComeAtTheLatestInTheLastRoomOfTheirSection) {
    Allow(LevelType::Encounter).RandomWeight = 1e6f;
    for (const auto& [type, priority] : {std::pair(LevelType::Recover, 1), {LevelType::StoryLine, 5}}) {
        auto& section = Allow(type);
        section.CertainlyGenerate = true, section.Priority = priority;
    }
    EXPECT_EQ(Draw(4), LevelType::Encounter);
    EXPECT_EQ(Draw(5), LevelType::StoryLine);
    EXPECT_EQ(Draw(5), LevelType::Recover);
    EXPECT_EQ(Draw(5), LevelType::Encounter);
}

TEST_F(ChapterDataHandlerTest, ARoomComesBackButNeverTwiceInARow) {
    Allow(LevelType::Recover);  // there are two such rooms
    std::string_view last;
    for (int time = 0; time < 6; time++) {
        ASSERT_EQ(Draw(4), LevelType::Recover);
        const auto* const room = m_Chapter.GetLevelRoom(4, LevelType::Recover, EntranceDir::RightSide);
        EXPECT_NE(room->SceneRes, last);
        last = room->SceneRes;
        m_Chapter.RemoveRoomFromPool(last);
    }
}

TEST_F(ChapterDataHandlerTest, ARoomThatIsntRepeatableComesOnceInARun) {
    Allow(LevelType::Recover);
    for (const Tables::LevelRoom& room : Table().LevelRoom) {
        if (room.LevelType == LevelType::Recover) Change(room).IsRepeatable = false;
    }
    m_Chapter.LoadChapterRoomPool(Chapter);
    std::set<std::string_view> seen;
    for (const EntranceDir side : {EntranceDir::RightSide, EntranceDir::LeftSide}) {
        ASSERT_EQ(m_Chapter.GetLevelRoomType(Chapter, 4, PropCategory::InGame, side), LevelType::Recover);
        const auto* const room = m_Chapter.GetLevelRoom(4, LevelType::Recover, side);
        EXPECT_TRUE(seen.insert(room->SceneRes).second);
        m_Chapter.RemoveRoomFromPool(room->SceneRes);
    }
    EXPECT_EQ(Draw(4), LevelType::None);
    m_Chapter.Reset();
    EXPECT_EQ(Draw(4), LevelType::Recover) << "in the next run";
}

TEST_F(ChapterDataHandlerTest, ACountThatLimitsATypeLastsUntilTheRunEnds) {
    Allow(LevelType::Recover).CanGenerateTimes = 1;
    EXPECT_EQ(Draw(4), LevelType::Recover);
    m_Chapter.LoadChapterRoomPool(2);
    EXPECT_EQ(Draw(4), LevelType::None);
    m_Chapter.Reset();
    EXPECT_EQ(Draw(4), LevelType::Recover);
}

TEST_F(ChapterDataHandlerTest, ATypeOfRoomPausesAfterItWasShownOrEntered) {
    Allow(LevelType::Rewards);
    auto& base = Change(Table().LevelBaseByType.At(LevelType::Rewards));
    base.GenIntervalValue = 2;
    for (const auto interval : {Tables::LevelGenIntervalType::Generate, Tables::LevelGenIntervalType::Enter}) {
        base.GenIntervalType = interval;
        m_Chapter.Reset();
        Save().LevelData->TotalPassedRooms = 7;
        EXPECT_EQ(Draw(4), LevelType::Rewards);
        if (interval == Tables::LevelGenIntervalType::Enter) {
            EXPECT_EQ(Draw(4), LevelType::Rewards) << "shown, but not entered";
            m_Chapter.AddLevelEnteredTime(LevelType::Rewards);
        }
        for (const int passed : {7, 8, 9, 10}) {
            Save().LevelData->TotalPassedRooms = passed;
            EXPECT_EQ(Draw(4), passed == 10 ? LevelType::Rewards : LevelType::None) << passed;
        }
    }
}

TEST_F(ChapterDataHandlerTest, AllRoomsOfAChapterHaveTheSameTheme) {
    Change(Table().ChapterByID.At(Chapter)).Themes = {1, 3};
    for (const auto& [draw, theme] : {std::pair(0.2, 1), {0.8, 3}}) {
        m_Ground.World.Draws({draw});
        m_Chapter.LoadChapterRoomPool(Chapter);
        EXPECT_FALSE(Save().RoomGenData->SelectableRoomsPool.empty());
        for (const auto& type : Save().RoomGenData->SelectableRoomsPool) {
            for (const auto& side : type.RoomPool) {
                for (const int room : side.Rooms) EXPECT_EQ(Table().LevelRoomByID.At(room).ThemeID, theme) << room;
            }
        }
    }
}

TEST_F(ChapterDataHandlerTest, TheRoomBeforeTheBossLeadsOnlyToHisDoor) {
    Allow(LevelType::Encounter);
    Allow(LevelType::Boss).SectionMin = 6;
    Change(*std::ranges::find(Table().LevelRoom, LevelType::StoryLine, &Tables::LevelRoom::LevelType)) = {
        .ID = 11201, .ThemeID = 1, .LevelType = LevelType::Boss, .EntranceDirs = {EntranceDir::RightSide}};
    m_Chapter.LoadChapterRoomPool(Chapter);
    const auto exitsBefore = [&](int room) {
        std::set<std::size_t> exits;
        for (int time = 0; time < 40; time++) {
            exits.insert(m_Chapter.GetLevelRoom(room, LevelType::Encounter, EntranceDir::RightSide)->ExitDirs.size());
        }
        return exits;
    };
    EXPECT_THAT(exitsBefore(4), testing::ElementsAre(1, 2));
    EXPECT_THAT(exitsBefore(5), testing::ElementsAre(1));
}

}  // namespace
}  // namespace Ashvane
