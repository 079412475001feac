/*
 * Checks which drama the handler finds for a rebirth and which of its sentences is told. The tests
 * turn the first rows of the drama table into answers to a rebirth, then find a drama, take its
 * sentence and report its end, as a game would. That report matters, because the sections already
 * played decide what a sequential drama tells next.
 */
#include "levels/run/DramaDataHandler.h"

#include <gmock/gmock.h>

#include "levels/DramaPlayer.h"
#include "levels/RunTest.h"

namespace Ashvane {
namespace {

using Tables::SectionPlayMode;

// Tests which drama answers an event, with dramas that answer a rebirth.
class DramaDataHandlerTest : public RunTest {
protected:
    static constexpr int Felix = 2, Artemis = 1;

    DramaDataHandlerTest() { m_Ground.AddHero({}); }
    int Find() { return m_Rules.Drama.GetCanTriggerDrama(Tables::DramaTriggerType::Rebirth, -1, -1); }
    // Plays the drama that answers a rebirth, and returns its sentence; 0 without one.
    int Play() {
        const int drama = Find();
        if (drama == -1) return 0;
        const int sentence = m_Rules.Drama.GetDramaSentence(drama)->ID;
        m_Rules.Drama.OnDramaPlayOver(drama, sentence);
        return sentence;
    }
    // Replaces the whole row except for its ID, so no conditions from the table remain. The result
    // refers to the row itself, and a test can go on changing it.
    static Tables::Drama& Answer(std::size_t place, std::vector<int> sentences, SectionPlayMode mode) {
        auto& drama = Change(Table().Drama[place]);
        drama = {.ID = drama.ID,
                 .SentenceList = std::move(sentences),
                 .TriggerType = Tables::DramaTriggerType::Rebirth,
                 .SectionPlayMode = mode};
        return drama;
    }
};

TEST_F(DramaDataHandlerTest, ADramaIsToldWhenAllOfItsConditionsHold) {
    auto& drama = Answer(0, {10210}, SectionPlayMode::Random);
    const int holds = Table().DramaCondition[0].ID, fails = Table().DramaCondition[1].ID;
    Change(Table().DramaCondition[0]) = {.ID = holds, .Type = Tables::DramaConditionType::Role, .RoleId = Felix};
    Change(Table().DramaCondition[1]) = {.ID = fails, .Type = Tables::DramaConditionType::Role, .RoleId = Artemis};
    const struct {
        std::vector<int> Conditions;
        bool IsTold;
    } cases[] = {{{}, true}, {{-1}, true}, {{holds, holds}, true}, {{holds, fails}, false}, {{fails, holds}, false}};
    // An empty list and a list with just -1 ask for nothing. The failing condition stands once in
    // each place, so a check of one place alone would be noticed.
    for (const auto& [conditions, isTold] : cases) {
        drama.Conditions = conditions;
        EXPECT_EQ(Find(), isTold ? drama.ID : -1) << testing::PrintToString(conditions);
    }
}

TEST_F(DramaDataHandlerTest, SequentialSectionsPlayInTheOrderOfTheirIdsBeforeTheNextDrama) {
    // The list is unsorted, so 10210, 10220, 10230 comes from ordering by ID. Then the first drama
    // has nothing left, the second gives 10110, and the fifth call finds none and gives 0.
    Answer(0, {10230, 10210, 10220}, SectionPlayMode::Sequential);
    Answer(1, {10110}, SectionPlayMode::Sequential);
    std::vector<int> told;
    for (int time = 0; time < 5; time++) told.push_back(Play());
    EXPECT_THAT(told, testing::ElementsAre(10210, 10220, 10230, 10110, 0));
}

TEST_F(DramaDataHandlerTest, WithoutADramaTheGameGoesOnAtOnce) {
    int ends = 0;
    const auto goOn = Engine::BindClosure(m_Ground, [&] { ends++; });
    // False means that no drama started. The closure must have run by the time the call returns,
    // and just once.
    EXPECT_FALSE(DramaPlayer::TryTriggerDrama(Tables::DramaTriggerType::Rebirth, goOn, -1, -1, true));
    EXPECT_EQ(ends, 1);
}

TEST_F(DramaDataHandlerTest, RandomSectionsCanRepeat) {
    Answer(0, {10230, 10210, 10220}, SectionPlayMode::Random);
    // The draw picks from the list in its given order: 0.1 lies in the first third, 0.5 in the
    // second and 0.9 in the last. The second 0.1 gives 10230 again although it was already played.
    for (const auto& [draw, sentence] : {std::pair(0.1, 10230), {0.5, 10210}, {0.9, 10220}, {0.1, 10230}}) {
        m_Ground.World.Draws({draw});
        EXPECT_EQ(Play(), sentence);
    }
}

}  // namespace
}  // namespace Ashvane
