#include "data/DataTableSystem.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/systems/SystemController.h"
#include "data/DataSystems.h"
#include "data/PlayedHero.h"
#include "data/rows/DescribeRows.h"
#include "data/tables/TableWriter.h"
#include "engine/app/Loop.h"
#include "support/SmallContent.h"

namespace Ashvane {
namespace {

using testing::ElementsAre;
using testing::Field;
using testing::IsEmpty;

using Engine::SmallContent;
using Tables::TableWriter;

// A world that has started with these tables.
class DataTableSystemTest : public testing::Test {
protected:
    template <class... Row> DataTableSystem& Start(const std::pair<const char*, std::vector<Row>>&... tables) {
        TableWriter writer;
        (writer.WriteTable(tables.first, tables.second), ...);
        m_Content.Add("TableData", "bytes", writer.Take());
        return StartWorld();
    }
    DataTableSystem& StartWorld() {
        m_World.emplace(m_Content.Path());
        SystemController::ScheduleAllSystem();
        m_World->Frames(5);
        return *SystemController::DataTableSystem;
    }

    SmallContent m_Content;
    std::optional<DataWorld> m_World;
};

TEST_F(DataTableSystemTest, BossesChooseFromTheFarthestBandThatBeginsBeforeTheHero) {
    using Row = Tables::BossSkill;
    const Row near{.ID = 1,
                   .BossID = 9,
                   .Stage1Distance = 3,
                   .Stage1SkillPool = {31},
                   .Stage1SkillWeight = {1},
                   .Stage2Distance = -1,
                   .Stage3Distance = 8,
                   .Stage3SkillPool = {33, 34},
                   .Stage3SkillWeight = {1, 2},
                   .Stage4Distance = -1};
    const Row far{.ID = 2,
                  .BossID = 9,
                  .Stage1Distance = 10,
                  .Stage1SkillPool = {32},
                  .Stage1SkillWeight = {1},
                  .Stage2Distance = -1,
                  .Stage3Distance = -1,
                  .Stage4Distance = -1};
    const Row asFar{.ID = 3,
                    .BossID = 9,
                    .Stage1Distance = 10,
                    .Stage1SkillPool = {35},
                    .Stage1SkillWeight = {1},
                    .Stage2Distance = -1,
                    .Stage3Distance = -1,
                    .Stage4Distance = -1};
    const DataTableSystem& system = Start(std::pair{"BossSkill", std::vector{near, far, asFar}});

    const struct {
        int Boss, Stage;
        float Distance;
        int Skill;  // the first skill; 0 when there is no entry
    } cases[] = {{9, 0, 12, 32}, {9, 0, 10, 31}, {9, 0, 3, 0},   {9, 1, 99, 0},
                 {9, 2, 9, 33},  {9, 3, 99, 0},  {9, -1, 99, 0}, {8, 0, 99, 0}};
    for (const auto& [boss, stage, distance, skill] : cases) {
        const auto* const weights = system.GetBossSkillWeightByStageAndDistance(boss, stage, distance);
        EXPECT_EQ(weights == nullptr ? 0 : weights->front().SkillId, skill) << stage << " at " << distance;
    }
    EXPECT_EQ(system.GetBossSkillWeightByStageAndDistance(9, 2, 9)->at(1).Weight, 2);
}

TEST_F(DataTableSystemTest, LevelsAreSortedAndListTheirRewards) {
    using Row = Tables::RoleLevelProperty;
    const DataTableSystem& system =
        Start(std::pair{"RoleLevelProperty",
                        std::vector<Row>{{.RoleID = 2, .Level = 1},
                                         {.RoleID = 1, .Level = 2, .Rewards = {1, 2}, .NumOfReward = {5, 6}},
                                         {.RoleID = 1, .Level = 1, .Health = 100, .Rewards = {3}, .NumOfReward = {1}},
                                         {.RoleID = 1, .Level = 1, .Health = 200}}});
    std::vector<int> order;
    for (const Row& row : system.Table().RoleLevelProperty)
        order.push_back(DataTableSystem::GetCombinedId(row.RoleID, row.Level));
    EXPECT_THAT(order, ElementsAre(1001, 1001, 1002, 2001));
    EXPECT_EQ(system.GetLevelProperty(1, 1)->Health, 100) << "the first of two rows counts";
    EXPECT_EQ(system.GetLevelProperty(1, 3), nullptr);

    using Reward = DataTableSystem::Reward;
    EXPECT_THAT(*system.GetRolesLevelRewards(1), ElementsAre(Field(&Reward::Level, 1), Field(&Reward::Level, 2)));
    EXPECT_EQ(system.GetRolesLevelRewards(2), nullptr);
    ASSERT_NE(system.GetLevelUpReward(1, 2), nullptr);
    EXPECT_EQ(system.GetLevelUpReward(1, 2)->at(1).PropId, 2);
    EXPECT_EQ(system.GetLevelUpReward(1, 2)->at(1).PropNum, 6);
    EXPECT_EQ(system.GetLevelUpReward(1, 3), nullptr);
}

TEST_F(DataTableSystemTest, RemouldWishesAreOfferedUnlessOwnedOrRuledOut) {
    using Tables::GodWish;
    const auto hammer = [](int id, int role, std::vector<int> exclusions) {
        GodWish wish;
        wish.ID = id, wish.BelongRole = role, wish.Exclusions = std::move(exclusions);
        wish.Category = Tables::WishCategory::Hammer;
        return wish;
    };
    GodWish ofAGod;
    ofAGod.BelongRole = 1;
    const DataTableSystem& system =
        Start(std::pair{"GodWish", std::vector{ofAGod, hammer(61, 1, {}), hammer(62, 1, {63, 64}), hammer(65, 1, {64}),
                                               hammer(66, 2, {})}});
    EXPECT_FALSE(system.GetAvailableRemouldAbility().has_value()) << "nobody is played";

    std::vector<int> owned = {63};
    Engine::PerWorld<PlayedHero>() = {.RoleID = [] { return 1; },
                                      .AlreadyOwned = [&](int wish) { return std::ranges::count(owned, wish) > 0; }};
    const auto offers = [&] {
        std::vector<int> ids;
        const auto wishes = system.GetAvailableRemouldAbility();
        for (const GodWish* wish : wishes.value()) ids.push_back(wish->ID);
        return ids;
    };
    EXPECT_THAT(offers(), ElementsAre(61, 65));
    owned = {61, 64};
    EXPECT_THAT(offers(), IsEmpty());
}

TEST_F(DataTableSystemTest, TheStartStopsWhenTheTablesCannotBeRead) {
    const std::string good = TableWriter().Take();
    TableWriter boss, level;
    boss.WriteTable("BossSkill", std::vector<Tables::BossSkill>{{.ID = 7, .Stage1SkillPool = {1}}});
    level.WriteTable("RoleLevelProperty", std::vector<Tables::RoleLevelProperty>{{.RoleID = 2, .Rewards = {1}}});
    const struct {
        std::string Bytes;
        const char* Error;
    } cases[] = {{good.substr(0, good.size() - 1), "Out of struct bound"},
                 {boss.Take(), "BossSkill 7 has lists"},
                 {level.Take(), "RoleLevelProperty 2 has lists"}};
    for (const auto& [bytes, error] : cases) {
        SmallContent content;
        content.Add("TableData", "bytes", bytes);
        DataWorld world(content.Path());
        SystemController::ScheduleAllSystem();
        world.Frames(5);
        EXPECT_FALSE(SystemController::Started());
        EXPECT_EQ(Engine::PerWorld<Engine::Loop>().ExitCode(), 1);
        EXPECT_THAT(world.Lines(),
                    testing::Contains(testing::AllOf(testing::HasSubstr("can't start without its tables"),
                                                     testing::HasSubstr(error))));
    }
}

TEST_F(DataTableSystemTest, TheStartStopsWithoutTables) {
    DataWorld world;
    SystemController::ScheduleAllSystem();
    world.Frames(5);
    EXPECT_FALSE(SystemController::Started());
    EXPECT_TRUE(Engine::PerWorld<Engine::Loop>().Ending());
}

}  // namespace
}  // namespace Ashvane
