#include "battle/tasks/CheckTrees.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "app/GameFolders.h"
#include "data/rows/DescribeRows.h"
#include "data/tables/TableWriter.h"
#include "support/GameWorld.h"
#include "support/SmallContent.h"

namespace Ashvane {
namespace {

TEST(CheckTreesTest, MissingThingsThatTasksNameAreReportedWithTheirPlace) {
    Engine::SmallContent content;
    Tables::TableWriter tables;
    const Tables::Monster husk{.ID = 101, .Res = 1, .Logic = "Tree", .Skills = {7}};
    Tables::Monster other = husk;
    other.ID = 102;
    tables.WriteTable("Monster", std::vector{husk, other});
    tables.WriteTable("RoleResource", std::vector<Tables::RoleResource>{{.ID = 1, .Res = "Husk"}});
    content.Add("TableData", "bytes", tables.Take());
    content.Add("Machine", "state machine", R"({"layers": [{"entry": "Rest", "states": {"Rest": {}}}]})");
    content.Add("Husk", "template", R"({"components": [{"kind": "Animator", "Machine": "Machine"}]})");
    content.Add("Tree", "behaviour tree",
                R"({ "variables": {"Chosen": "int", "Body": "own Animator", "Legs": "own NavAgent"},
        "events": { "GethitStart": { "kind": "PlayAnimation", "AnimaitonName": "Jump" } },
        "root": { "kind": "Sequence", "nodes": [
            { "kind": "Attack", "SkillIndex": 0 }, { "kind": "Attack", "SkillIndex": "$Chosen" },
            { "kind": "AttackByID", "SkillId": 7 }, { "kind": "PlayAnimation", "AnimaitonName": "Rest" },
            { "kind": "Summon", "SummonId": 102 },
            { "kind": "Succeed", "node": { "kind": "Attack", "SkillIndex": 1 } },
            { "kind": "AttackByID", "SkillId": 8 }, { "kind": "Summon", "SummonId": 3 } ] } })");
    const GameWorld world(content.Path(), GameFolders());
    Engine::Faults faults;
    CheckTrees(faults);
    EXPECT_THAT(faults.Texts, testing::ElementsAre(
                                  "Tree: variables/Legs: its figure has no \"NavAgent\" (monster 101)",
                                  "Tree: root/5/0, Attack: there is no skill at 1, it has 1 (monster 101)",
                                  "Tree: root/6, AttackByID: it has no skill 8 (monster 101)",
                                  "Tree: root/7, Summon: there is no monster 3 (monster 101)",
                                  "Tree: GethitStart, PlayAnimation: its figure has no state \"Jump\" (monster 101)"));
}

}  // namespace
}  // namespace Ashvane
