#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <set>

#include "abilities/GodWishDirector.h"
#include "levels/RunTest.h"

namespace Ashvane {
namespace {

using Tables::GodType;
using Tables::LevelType;
using Tables::PropCategory;
using testing::ElementsAre;

class RunRulesTest : public RunTest {};

// Plays all chapters as the game does: draws the exits of a room, takes one and enters its room.
TEST_F(RunRulesTest, TheChaptersLeadThroughChangingRoomsToTheWarden) {
    ChapterDataHandler& rules = m_Rules.Chapter;
    for (int run = 1; run <= 40; run++) {
        rules.Reset();
        Save().LevelData.emplace();
        for (const Tables::Chapter& chapter : Table().Chapter) {
            std::string last;
            std::set<LevelType> seen;
            Tables::EntranceDir way = Tables::EntranceDir::RightSide;
            for (int index = 1; index <= chapter.LevelRoomNum; index++) {
                SCOPED_TRACE(testing::Message() << "run " << run << ", chapter " << chapter.ID << ", room " << index);
                rules.BeginExits();
                const LevelType type = rules.GetLevelRoomType(chapter.ID, index, PropCategory::InGame, way);
                const Tables::LevelRoom* const room = rules.GetLevelRoom(index, type, way);
                ASSERT_NE(room, nullptr) << int(type);
                EXPECT_EQ(type == LevelType::Boss, chapter.FollowUpChapterID == 0 && index == chapter.LevelRoomNum);
                EXPECT_NE(room->SceneRes, last) << "the same room twice in a row";
                EXPECT_TRUE(std::ranges::count(room->EntranceDirs, way)) << "no way in on this side";
                rules.AddLevelEnteredTime(type);
                rules.RemoveRoomFromPool(room->SceneRes);
                Save().LevelData->TotalPassedRooms++;
                last = room->SceneRes;
                seen.insert(type);
                if (!room->ExitDirs.empty()) way = room->ExitDirs.front();
            }
            for (const int id : chapter.DistributionSections) {
                const auto& section = Table().LevelDistributionSectionByID.At(id);
                if (section.CertainlyGenerate) EXPECT_TRUE(seen.contains(section.LevelType)) << id;
            }
        }
    }
}

TEST_F(RunRulesTest, ExitsCountOnlyOnceTheHeroHasTakenOne) {
    ChapterDataHandler& rules = m_Rules.Chapter;
    rules.LoadChapterRoomPool(1);
    for (int again = 0; again < 3; again++) {  // each pass stands for a restart in this room
        rules.BeginExits();
        ASSERT_EQ(rules.GetLevelRoomType(1, 1, PropCategory::InGame, Tables::EntranceDir::RightSide),
                  LevelType::Transition);
        EXPECT_EQ(rules.GetLevelGeneratedTimes(LevelType::Transition), 1);
        EXPECT_TRUE(Save().RoomGenData->GenerateRoomData.empty() ||
                    Save().RoomGenData->GenerateRoomData.front().GeneratedTimes == 0);
    }
    rules.AddLevelEnteredTime(LevelType::Transition);
    EXPECT_EQ(Save().RoomGenData->GenerateRoomData.front().GeneratedTimes, 1);
    EXPECT_EQ(Save().RoomGenData->GenerateRoomData.front().EnteredTimes, 1);
}

TEST_F(RunRulesTest, AGodOffersDifferentWishesThatTheHeroCanHave) {
    m_Ground.AddHero({});
    EnterRoom(LevelType::Encounter);
    for (const Tables::Flagstone& stone : Table().Flagstone) {
        if (stone.GodType == GodType::None) continue;  // a row for a speaker in dramas, without a god
        for (int time = 0; time < 20; time++) {
            const auto offers = m_Rules.GodWish.GetGodWishes(stone.GodType);
            EXPECT_EQ(offers.size(), 3u) << stone.ID;
            std::set<const Tables::GodWish*> wishes;
            for (const auto& offer : offers) {
                ASSERT_NE(offer.Wish, nullptr) << stone.ID;
                EXPECT_TRUE(wishes.insert(offer.Wish).second) << offer.Wish->ID << " twice";
                EXPECT_TRUE(GodWishDataHandler::IsWishAvailable(*offer.Wish)) << offer.Wish->ID;
                EXPECT_TRUE(offer.Quality >= 1 && offer.Quality <= 4) << offer.Quality;
                EXPECT_EQ(offer.Wish->GodType, stone.GodType);
            }
        }
    }
}

TEST_F(RunRulesTest, ANewRunBeginsWithWishesForTheMainSlots) {
    EnterRoom(LevelType::Transition);
    GodWishDirector& owned = m_Ground.AddHero({}).GodWish();
    constexpr int BoltWish = 51101;
    EXPECT_TRUE(owned.Acquire(Table().GodWishByID.At(BoltWish), 1, 1));
    m_Rules.GodWish.GetGodType();  // also notes which slots are filled
    owned.Deprive(*owned.TryGetOwned(BoltWish));
    m_Rules.GodWish.GetGodType();
    for (const auto& offer : m_Rules.GodWish.GetGodWishes(GodType::Zeus)) {
        EXPECT_EQ(offer.Wish->WishType, Tables::WishType::Main) << offer.Wish->ID;
    }
}

TEST_F(RunRulesTest, SharesAreCutOffToWholePercents) {
    Tables::GodWish wish;
    wish.VarValueType = Tables::VariableValueType::Percent;
    EXPECT_EQ(GodWishDataHandler::GetShownValue(wish, 0.01f + 0.04f), "5%");
    EXPECT_EQ(GodWishDataHandler::GetShownValue(wish, 0.128f), "12%");
}

TEST_F(RunRulesTest, AQualityThatTheTablesDontKnowHasNoName) {  // an older save can have such a quality
    for (const int quality : {0, 99}) {
        EXPECT_EQ(GodWishDataHandler::GetQualityName(Tables::WishType::Main, quality), "") << quality;
    }
    for (const auto& [type, quality, name] : {std::tuple(Tables::WishType::Main, 1, "Plain"),
                                              {Tables::WishType::Minor, 4, "Radiant"},
                                              {Tables::WishType::Legend, 1, "Legendary"},
                                              {Tables::WishType::Double, 1, "Twofold"}}) {
        EXPECT_EQ(GodWishDataHandler::GetQualityName(type, quality), name);
    }
}

TEST_F(RunRulesTest, EachHeroHasRecordsOfHisOwn) {
    constexpr int Felix = 2, Artemis = 1;
    const GamePlayDataHandler& rules = m_Rules.GamePlay;
    rules.OnPlayerDeath(-1, Felix);
    rules.OnPlayerDeath(-1, Felix);
    rules.OnRebirth(Felix);
    rules.OnLevelAccess(1000, Felix);
    rules.OnLevelAccess(1000, Felix);
    rules.OnLevelAccess(10201, Felix);  // a room of another type
    for (const int encounter : {10301, 10302, 10302}) rules.OnLevelAccess(encounter, Felix);
    rules.OnFlagstoneAcquire(3, Felix);
    for (int i = 0; i < 2; i++) rules.OnDramaSentencePlayOver(201, 20110, Felix);
    const Arhive::GamePlayData& felix = *rules.GetGamePlayArchiveByRole(Felix);
    EXPECT_EQ(felix.ContinuousDeathTimes, 2);
    EXPECT_EQ(felix.TotalRebirthTimes, 1);
    EXPECT_EQ(felix.ToadyRebirthTimes, 1);
    auto& record = *rules.GetGamePlayArchiveByRole(Felix);
    record.LastTimeRebirthTs -= 3600;
    rules.OnRebirth(Felix);
    EXPECT_EQ(record.ToadyRebirthTimes, 2) << "an hour later";
    record.LastTimeRebirthTs -= 25 * 3600;
    rules.OnRebirth(Felix);
    EXPECT_EQ(record.ToadyRebirthTimes, 1) << "the next day";
    EXPECT_EQ(rules.GetTargetIdLevelAccessTime(1000, Felix), 2);
    EXPECT_EQ(rules.GetTargetTypeLevelAccessTime(LevelType::Home, Felix), 2);
    EXPECT_EQ(rules.GetTargetTypeLevelAccessTime(LevelType::Encounter, Felix), 3);
    EXPECT_EQ(rules.GetFlagstoneAcquireTime(3, Felix), 1);
    EXPECT_THAT(rules.GetDramaArchiveById(201, Felix)->TriggeredSentences, ElementsAre(20110));
    EXPECT_EQ(rules.GetGamePlayArchiveByRole(Artemis)->DeathTimes, 0);
    rules.OnAllLevelPassed(Felix);
    EXPECT_EQ(rules.GetGamePlayArchiveByRole(Felix)->ContinuousDeathTimes, 0);
    EXPECT_EQ(rules.GetGamePlayArchiveByRole(Felix)->DeathTimes, 2);
}

TEST_F(RunRulesTest, RevivalsAreCountedApartFromRebirths) {
    m_Ground.AddHero({});
    const GamePlayDataHandler& rules = m_Rules.GamePlay;
    Arhive::GamePlayData& record = *rules.GetGamePlayArchiveByRole();
    rules.OnRebirth();
    for (const auto& [hoursAgo, today] : {std::pair(0, 1), {23, 2}, {24, 1}, {1, 2}}) {
        record.LastTimeReliveTs -= hoursAgo * 3600;
        rules.OnRelive();
        EXPECT_EQ(record.ToadyReliveTimes, today) << "after " << hoursAgo << " hours";
    }
    EXPECT_EQ(record.TotalReliveTimes, 4);
    EXPECT_EQ(record.TotalRebirthTimes, 1);
}

TEST_F(RunRulesTest, ADramaSaysItsSentencesOneAfterTheOther) {
    m_Ground.AddHero({});
    EnterRoom(LevelType::StoryLine);
    m_Rules.GamePlay.OnLevelAccess(CurrentRoom()->LevelData->ID);
    constexpr int Paintings = 102;  // the drama has three sentences and plays one at a time
    DramaDataHandler& rules = m_Rules.Drama;
    const auto find = [&] { return rules.GetCanTriggerDrama(Tables::DramaTriggerType::LevelType, -1, -1); };
    std::vector<int> said;
    while (find() == Paintings && said.size() < 4) {
        said.push_back(rules.GetDramaSentence(Paintings)->ID);
        rules.OnDramaPlayOver(Paintings, said.back());
    }
    EXPECT_THAT(said, ElementsAre(10210, 10220, 10230));
}

}  // namespace
}  // namespace Ashvane
