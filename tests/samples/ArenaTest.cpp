#include "samples/arena/ArenaDriver.h"

#include <gtest/gtest.h>

#include "app/GameFolders.h"
#include "battle/MonsterSpawnSystem.h"
#include "core/systems/SystemController.h"
#include "engine/app/Start.h"
#include "engine/app/World.h"
#include "engine/scene/Objects.h"

namespace Ashvane {
namespace {

using Engine::Key;

// The shipped arena, from the moment when its first wave is there.
class ArenaTest : public testing::Test {
protected:
    ArenaTest() {
        Engine::OpenScenes("arena");
        EXPECT_TRUE(RunUntil([&] { return Monsters() == 4; }, 5));
    }
    template <class F> bool RunUntil(F condition, float seconds) {
        for (float time = 0; time < seconds; time += 0.02f) {
            if (condition()) return true;
            m_World.Frame();
        }
        return false;
    }
    static std::size_t Monsters() { return SystemController::MonsterSpawnSystem->AllMonsters().size(); }
    static PlayerActor& Hero() { return *Engine::FindFirst<ArenaDriver>()->Hero(); }
    static float Attribute(AttributeType attribute) { return Hero().Attribute().GetValue(attribute); }

    Engine::World m_World{"content", GameFolders()};
};

TEST_F(ArenaTest, AHeroWhoStrikesThinsOutTheWave) {
    const auto fallen = [&] { return Monsters() < 4; };
    bool won = false;
    for (int blows = 0; blows < 40 && !won; blows++) {
        m_World.Press(Key::K);
        m_World.Frame();
        m_World.Lift(Key::K);
        won = RunUntil(fallen, 0.8f);
    }
    EXPECT_TRUE(won);
}

TEST_F(ArenaTest, OneWhoDoesntFallsRisesOnceAndBeginsAnew) {
    const float wounded = Attribute(AttributeType::MaxHealth) / 2;
    EXPECT_TRUE(RunUntil([&] { return Attribute(AttributeType::CurrentHealth) < wounded; }, 60));
    Hero().ForceDie(false);
    const auto lives = [&] { return Attribute(AttributeType::CurrentHealth) > wounded; };
    EXPECT_TRUE(RunUntil(lives, 10));
    EXPECT_EQ(Attribute(AttributeType::LeftReliveCount), 0);

    Hero().ForceDie(false);
    EXPECT_TRUE(RunUntil([&] { return Monsters() == 0; }, 10));
    EXPECT_TRUE(RunUntil([&] { return lives() && Monsters() == 4; }, 10));
    EXPECT_EQ(Attribute(AttributeType::LeftReliveCount), 1);
}

}  // namespace
}  // namespace Ashvane
