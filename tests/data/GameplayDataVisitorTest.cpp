#include "data/GameplayDataVisitor.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/systems/SystemController.h"
#include "data/ArchiveSystem.h"
#include "data/DataSystems.h"
#include "data/GameEvents.h"
#include "data/PlayedHero.h"
#include "data/rows/DescribeRows.h"
#include "data/tables/TableWriter.h"
#include "support/SmallContent.h"

namespace Ashvane {
namespace {

using testing::ElementsAre;
using Visitor = GameplayDataVisitor;

// Three heroes. The second one is played; the first one has three levels, and an authority with a talent.
class GameplayDataVisitorTest : public testing::Test {
protected:
    GameplayDataVisitorTest() {
        Tables::GodWish talent, other;
        talent.ID = 71, talent.Authority = 11, talent.UnlockReward = 12, talent.UnlockRewardNum = 1;
        talent.MaxLevelReward = 15, talent.MaxLevelRewardNum = 2;
        other.ID = 51;
        Tables::TableWriter writer;
        writer.WriteTable("GodWish", std::vector{talent, other});
        writer.WriteTable("Authority", std::vector<Tables::Authority>{{.ID = 11, .RoleID = 1}});
        writer.WriteTable(
            "RoleLevelProperty",
            std::vector<Tables::RoleLevelProperty>{
                {.RoleID = 1, .Level = 1, .Health = 10, .Exp = 100},
                {.RoleID = 1, .Level = 2, .Health = 20, .Exp = 100, .Rewards = {1, 9}, .NumOfReward = {5, 1}},
                {.RoleID = 1,
                 .Level = 3,
                 .Health = 30,
                 .InitialGold = 7,
                 .RebirthTime = 1,
                 .Rewards = {2, 3},
                 .NumOfReward = {3, 2}}});
        m_Content.Add("TableData", "bytes", writer.Take());
        m_World.emplace(m_Content.Path());
        SystemController::ScheduleAllSystem();
        m_World->Frames(5);
        Engine::PerWorld<PlayedHero>().RoleID = [] { return 2; };
        SystemController::ArchiveSystem->GetNowUserArchive().UnLockRoles = {3, 1, 2};
    }

    void Hear(const GameEvent::RoleLevelUp& event) { m_LevelUps.push_back(event.RoleInformation->Level); }

    Engine::SmallContent m_Content;
    std::optional<DataWorld> m_World;
    std::vector<int> m_LevelUps;
};

TEST_F(GameplayDataVisitorTest, ListsTheHeroInUseFirst) {
    EXPECT_EQ(Visitor::GetRoleInformation(1), nullptr) << "nobody has been listed yet";
    std::vector<int> ids;
    for (const auto& role : Visitor::GetOwnedRole()) ids.push_back(role->ID);
    EXPECT_THAT(ids, ElementsAre(2, 3, 1));
    Visitor::GetRoleInformation(1)->Level = 2;
    EXPECT_EQ(Visitor::GetOwnedRole()[1]->Level, 2) << "heroes keep their levels";

    SystemController::ArchiveSystem->GetNowUserArchive().UnLockRoles = {3};
    EXPECT_EQ(Visitor::GetOwnedRole().front()->ID, 2) << "also when he was never unlocked";
}

TEST_F(GameplayDataVisitorTest, AHeroGainsAsManyLevelsAsHisExperiencePaysFor) {
    EXPECT_EQ(Visitor::GetUpLevelResult(1, 1, 99)->Level, 1);
    EXPECT_EQ(Visitor::GetUpLevelResult(1, 1, 100)->Level, 2);

    Engine::Tracked listener;
    EventDispatcher<GameEvent::RoleLevelUp>::AddListener(
        Engine::BindClosure(listener, [this](const GameEvent::RoleLevelUp& event) { Hear(event); }));
    Visitor::GetOwnedRole();
    const std::shared_ptr<RoleInformation> role = Visitor::GetRoleInformation(1);
    role->Level = 1;
    role->Exp = 250;
    Visitor::UpLevel(1);
    EXPECT_EQ(role->Level, 3);
    EXPECT_EQ(role->Exp, 50);
    EXPECT_EQ(role->LevelUpExp, 0);
    EXPECT_EQ(role->Health, 35) << "the reward of level 2 stays";
    EXPECT_EQ(role->InitialGold, 10);
    EXPECT_EQ(role->RebirthTime, 3);
    EXPECT_NE(Visitor::GetOwnedAuthorities(1), nullptr) << "the hero keeps them";

    Visitor::UpLevel(1);  // without experience
    EXPECT_EQ(role->InitialGold, 10);
    Visitor::UpLevel(3);  // has no levels
    Visitor::UpLevel(9);  // there is no such hero
    EXPECT_THAT(m_LevelUps, ElementsAre(3, 3));
}

TEST_F(GameplayDataVisitorTest, KeepsTalentsUntilTheGameEnds) {
    EXPECT_TRUE(Visitor::GetAllTalents(12).empty());
    EXPECT_EQ(&Visitor::GetAllTalents(11), &Visitor::GetAllTalents(11));
    EXPECT_EQ(Visitor::GetTalent(99), nullptr);

    std::vector<int> levels;
    const auto keep = [&](TalentInfo* talent) { levels.push_back(talent == nullptr ? -1 : talent->Level); };
    Visitor::UnlockTalent(71, keep);
    Visitor::IntensifyTalent(71, keep);
    Visitor::UnlockTalent(99, keep);
    Visitor::IntensifyTalent(99, keep);
    Visitor::IntensifyTalent(71, nullptr);
    EXPECT_THAT(levels, ElementsAre(1, 2, -1));
    EXPECT_EQ(Visitor::GetTalent(71)->Level, 3);

    std::vector<std::pair<int, int>> rewards;
    const auto take = [&](int prop, int count) { rewards.emplace_back(prop, count); };
    Visitor::GetTalentReward(71, TalentRewardType::Unlock, take);
    EXPECT_FALSE(Visitor::GetTalent(71)->IsMaxLevelRewardGet);
    Visitor::GetTalentReward(71, TalentRewardType::MaxLevel, take);
    Visitor::GetTalentReward(99, TalentRewardType::MaxLevel, take);
    EXPECT_THAT(rewards, ElementsAre(std::pair(12, 1), std::pair(15, 2)));
    EXPECT_TRUE(Visitor::GetTalent(71)->IsUnlockRewardGet && Visitor::GetTalent(71)->IsMaxLevelRewardGet);
}

}  // namespace
}  // namespace Ashvane
