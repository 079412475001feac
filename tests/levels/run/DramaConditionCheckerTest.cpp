/*
 * Checks when a drama condition holds, by rewriting the first row of the condition table and
 * asking the checker about it by its ID. The first test writes death and revival counts straight
 * into the hero's record and looks for the count from which a condition holds. The second builds
 * up a history through the events of the game, then tries conditions that match it beside ones
 * that differ in a single field.
 */
#include "levels/run/DramaConditionChecker.h"

#include "levels/RunTest.h"

namespace Ashvane {
namespace {

using enum Tables::DramaConditionType;

// Tests single conditions with Felix as the hero.
class DramaConditionCheckerTest : public RunTest {
protected:
    static constexpr int Felix = 2, Artemis = 1, Husk = 101, Brute = 103;

    DramaConditionCheckerTest() { m_Ground.AddHero({}); }
    bool Holds(int subject = -1, int flagstone = -1) const {
        return DramaConditionChecker::IsConditionSatisfy(Condition.ID, subject, flagstone);
    }

    // Refers to the row in the table itself, so an assignment here changes what the checker finds.
    // The ID has to survive it, since Holds looks the row up by ID.
    Tables::DramaCondition& Condition = Change(Table().DramaCondition.front());
};

TEST_F(DramaConditionCheckerTest, DeathsCountFromTheGivenNumberOnButRevivalsOnlyAboveIt) {
    using Record = Arhive::GamePlayData;
    const struct {
        Tables::DramaConditionType Type;
        int Record::* Count;
        int Least;
    } cases[] = {{DeathTime, &Record::DeathTimes, 2},
                 {ContinuousDeathTime, &Record::ContinuousDeathTimes, 2},
                 {TotalRebirthTime, &Record::TotalRebirthTimes, 3},
                 {TodayRebirthTime, &Record::ToadyRebirthTimes, 3},
                 {SpringRecoverTime, &Record::SpringRecoverTimes, 3},
                 {TotalReliveTime, &Record::TotalReliveTimes, 3},
                 {TodayReliveTime, &Record::ToadyReliveTimes, 3}};
    Record& felix = *m_Rules.GamePlay.GetGamePlayArchiveByRole(Felix);
    for (const auto& [type, count, least] : cases) {
        // With a Time of 2, the second death is enough, but a revival count has to exceed the
        // number and so needs 3.
        Condition = {.ID = Condition.ID, .Type = type, .RoleId = -1, .Time = 2};
        for (int times = 1; times <= 4; times++) {
            felix.*count = times;
            EXPECT_EQ(Holds(), times >= least) << int(type) << " after " << times;
        }
        // Back to zero, so that the count of one type can't make a later type hold.
        felix.*count = 0;
    }
}

TEST_F(DramaConditionCheckerTest, EachTypeOfConditionChecksTheFieldsThatItNames) {
    const Tables::LevelRoom& room = *EnterRoom(Tables::LevelType::StoryLine).LevelData;
    // These events leave one access to the room, one death by Husk and one flagstone 101. That is
    // why a Time of 1 holds below and a Time of 2 fails.
    m_Rules.GamePlay.OnLevelAccess(room.ID);
    m_Rules.GamePlay.OnPlayerDeath(Husk);
    m_Rules.GamePlay.OnFlagstoneAcquire(101);
    const struct {
        Tables::DramaCondition Condition;
        bool Holds;
        // With -1 no subject is given and a Role condition looks at the hero, so Artemis fails; it
        // holds once Artemis is passed as the subject.
        int Subject = -1, Flagstone = -1;
    } cases[] = {
        {{.Type = None}, true},
        {{.Type = Role, .RoleId = Felix}, true},
        {{.Type = Role, .RoleId = Artemis}, false},
        {{.Type = Role, .RoleId = Artemis}, true, Artemis},
        {{.Type = DeathTime, .RoleId = Artemis}, false},
        {{.Type = SourceOfLethalDamage, .RoleId = -1, .MonsterId = Husk}, true},
        {{.Type = SourceOfLethalDamage, .RoleId = -1, .MonsterId = Brute}, false},
        {{.Type = LevelProgressLastDeath, .RoleId = -1, .LevelId = room.ID}, true},
        {{.Type = LevelProgressLastDeath, .RoleId = -1, .LevelId = room.ID + 1}, false},
        {{.Type = Monster, .RoleId = -1, .MonsterId = Brute}, true, Brute},
        {{.Type = Monster, .RoleId = -1, .MonsterId = Brute}, false, Husk},
        {{.Type = AcquireFlagstoneTime, .RoleId = -1, .FlagstoneId = 101, .Time = 1}, true, -1, 101},
        {{.Type = AcquireFlagstoneTime, .RoleId = -1, .FlagstoneId = 101, .Time = 2}, false, -1, 101},
        {{.Type = AcquireFlagstoneTime, .RoleId = -1, .FlagstoneId = 101, .Time = 1}, false, -1, 102},
        {{.Type = TargetIdLevelEnterTime, .RoleId = -1, .LevelId = room.ID, .Time = 1}, true},
        {{.Type = TargetIdLevelEnterTime, .RoleId = -1, .LevelId = room.ID, .Time = 2}, false},
        {{.Type = TargetTypeLevelEnterTime, .RoleId = -1, .LevelType = room.LevelType, .Time = 1}, true},
        {{.Type = TargetTypeLevelEnterTime, .RoleId = -1, .LevelType = Tables::LevelType::Boss}, false},
    };
    for (const auto& [condition, holds, subject, flagstone] : cases) {
        // The rows above carry no ID, so the ID of the table row is kept aside and put back before
        // Holds uses it.
        const int id = Condition.ID;
        Condition = condition;
        Condition.ID = id;
        EXPECT_EQ(Holds(subject, flagstone), holds) << "case " << &condition - &cases[0].Condition;
    }
}

}  // namespace
}  // namespace Ashvane
