#include "battle/MonsterSpawnSystem.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "battle/FightingGround.h"
#include "battle/GameEvents.h"
#include "engine/loop/Time.h"
#include "levels/GameLevelSystem.h"

namespace Ashvane {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class MonsterSpawnSystemTest : public testing::Test, public Engine::Tracked {
protected:
    static constexpr int Husk = FightingGround::Husk;

    MonsterSpawnSystemTest() {
        EventDispatcher<GameEvent::MonsterDeadBegin>::AddListener(
            Engine::Bind<&MonsterSpawnSystemTest::HearBegin>(*this));
        EventDispatcher<GameEvent::MonsterDeadEnd>::AddListener(Engine::Bind<&MonsterSpawnSystemTest::HearEnd>(*this));
    }
    void HearBegin(const GameEvent::MonsterDeadBegin&) { m_Log += "falls "; }
    void HearEnd(const GameEvent::MonsterDeadEnd&) { m_Log += "gone "; }
    void Greet(MonsterActor&) { m_Greeted++; }

    void Send(int id) {
        m_System.SpawnMonster(id, {}, {}, false, false, Engine::Bind<&MonsterSpawnSystemTest::Greet>(*this));
    }
    int Expected() const { return m_System.ExpectMonsterCount(); }

    FightingGround m_Ground;
    MonsterSpawnSystem& m_System = *SystemController::MonsterSpawnSystem;
    std::string m_Log;
    int m_Greeted = 0;
};

TEST_F(MonsterSpawnSystemTest, AMonsterIsExpectedFromItsRequestUntilItsDeathBegins) {
    Send(999);
    EXPECT_EQ(Expected(), 0) << "there is no such monster";
    Send(Husk);
    EXPECT_EQ(Expected(), 1);
    MonsterActor& other = m_Ground.AddMonster(Husk, {3, 0, 0});
    EXPECT_EQ(m_Greeted, 1);
    EXPECT_EQ(Expected(), 2);
    other.ForceDie(false);
    EXPECT_EQ(Expected(), 1);
    EXPECT_EQ(m_Log, "falls ");
    EXPECT_TRUE(m_Ground.RunUntil([&] { return m_System.AllMonsters().size() == 1; }, 3));
    EXPECT_EQ(m_Log, "falls gone ");
    Engine::Destroy(m_System.AllMonsters()[0]->Object());  // as when its scene ends
    m_Ground.World.Frame();
    EXPECT_EQ(Expected(), 0);
}

TEST_F(MonsterSpawnSystemTest, AClearedOrLeftRoomGetsNoMoreMonsters) {
    m_Ground.AddMonster(Husk, {});
    Send(Husk);
    m_System.ClearAllMonster();
    EXPECT_EQ(m_Log, "falls ");
    EXPECT_EQ(Expected(), 0);
    m_Ground.World.Frames(10);
    EXPECT_THAT(m_System.AllMonsters(), IsEmpty());

    Send(Husk);
    SystemController::GameLevelSystem->CurGameLevelID++;
    m_Ground.World.Frames(10);
    EXPECT_THAT(m_System.AllMonsters(), IsEmpty());
    EXPECT_EQ(Engine::FindRoot("MonsterHusk"), nullptr);
    EXPECT_EQ(m_Greeted, 0);
    EXPECT_EQ(Expected(), 0);
}

TEST_F(MonsterSpawnSystemTest, ClearingARoomLetsDyingMonstersFinishTheirAnimation) {
    m_Ground.AddMonster(Husk, {}).ForceDie(false);
    m_System.ClearAllMonster();
    m_Ground.World.Frames(5);
    EXPECT_THAT(m_System.AllMonsters(), IsEmpty());
    EXPECT_NE(Engine::FindRoot("MonsterHusk"), nullptr);
    EXPECT_EQ(m_Log, "falls ") << "once";
    EXPECT_TRUE(m_Ground.RunUntil([] { return Engine::FindRoot("MonsterHusk") == nullptr; }, 3));
}

TEST_F(MonsterSpawnSystemTest, LivingMonstersGoUpInSmoke) {
    MonsterActor& dying = m_Ground.AddMonster(Husk, {});
    m_Ground.AddMonster(Husk, {3, 0, 0});
    dying.ForceDie(false);
    const auto clouds = [] {
        const auto roots = Engine::PerWorld<Engine::Scenes>().Current().Roots();
        return std::ranges::count(roots, "EF_Common_die01", &Engine::SceneObject::Name);
    };
    m_Ground.World.Frame();
    const auto before = clouds();
    m_System.SendUpInSmoke();
    m_Ground.World.Frame();
    EXPECT_EQ(clouds(), before + 1);
    EXPECT_EQ(Expected(), 0);
}

TEST_F(MonsterSpawnSystemTest, MonstersNearAPointAreFoundWhateverItsHeight) {
    MonsterActor &near = m_Ground.AddMonster(Husk, {3, 0, 4}), &far = m_Ground.AddMonster(Husk, {0, 0, 5.5f});
    near.GetBehaviorTree().Stop(true), far.GetBehaviorTree().Stop(true);
    near.SetPosition({3, 0, 4}), far.SetPosition({0, 0, 5.5f});
    EXPECT_THAT(m_System.GetCharacterByRadius({0, 9, 0}, 5), ElementsAre(&near));
}

TEST_F(MonsterSpawnSystemTest, QuickKillsSlowTheGameDown) {
    const auto kill = [&](bool counts) {
        m_Ground.AddMonster(Husk, {}).ForceDie(counts);
        m_Ground.World.Frames(2);
        return Engine::Time::Scale() < 1;
    };
    for (int i = 0; i < 12; i++) EXPECT_FALSE(kill(false)) << "by traps";
    bool slow = false;
    for (int i = 0; i < 12 && !slow; i++) slow = kill(true);
    EXPECT_TRUE(slow) << "the longest row is shorter than 12";
}

// The draws choose the row of the next combo and the number of kills that it needs: 3 for row 1, then 4 for row 2.
TEST(ComboKillCounterTest, CountsWithinOneSpanOnly) {
    FightingGround ground;
    ground.World.Draws({0, 0, 0.6, 0});
    ComboKillCounter counter;
    counter.ChoiceComboKillInfo();
    EXPECT_EQ(counter.Count(10), 0);
    EXPECT_EQ(counter.Count(11), 0);
    EXPECT_EQ(counter.Count(15.1f), 0) << "the span of 5 s has ended: this is the first of another";
    EXPECT_EQ(counter.Count(16), 0);
    EXPECT_EQ(counter.Count(16), 1);
    EXPECT_EQ(counter.Count(16), 2) << "the count goes on for the next combo";
}

}  // namespace
}  // namespace Ashvane
