#include "samples/arena/Arena.h"

#include <gtest/gtest.h>

#include "abilities/SkillDirector.h"
#include "actors/MonsterActor.h"
#include "actors/PlayerActor.h"
#include "app/GameFolders.h"
#include "battle/InputSystem.h"
#include "battle/LocalPlayerSystem.h"
#include "battle/MonsterSpawnSystem.h"
#include "core/systems/SystemController.h"
#include "engine/app/Start.h"
#include "engine/app/World.h"

namespace Ashvane {
namespace {

using Engine::Key;

// The shipped arena, from the moment when its first wave is there.
class ArenaTest : public testing::Test {
protected:
    ArenaTest() {
        Engine::OpenScenes("arena");
        EXPECT_TRUE(RunUntil([&] { return Monsters().size() == 4; }, 5));
    }
    template <class F> bool RunUntil(F condition, float seconds) {
        for (float time = 0; time < seconds; time += 0.02f) {
            if (condition()) return true;
            m_World.Frame();
        }
        return false;
    }
    static const std::vector<Engine::Ref<MonsterActor>>& Monsters() {
        return SystemController::MonsterSpawnSystem->AllMonsters();
    }
    static PlayerActor& Hero() { return *SystemController::LocalPlayerSystem->GetPlayerRole(); }
    static float Attribute(AttributeType attribute) { return Hero().Attribute().GetValue(attribute); }
    static void KillAll() {
        for (const auto& monster : std::vector(Monsters())) monster->ForceDie(false);
    }

    Engine::World m_World{"content", GameFolders()};
};

TEST_F(ArenaTest, AHeroWhoStrikesThinsOutTheWave) {
    m_World.Press(Key::J);  // held, he goes on and on
    const auto turnToTheFirst = [] { Hero().SetForward(Monsters().front()->Position() - Hero().Position()); };
    EXPECT_TRUE(RunUntil([&] { return Monsters().size() < 4 || (turnToTheFirst(), false); }, 30));
}

TEST_F(ArenaTest, OneWhoDoesntFallsRisesOnceAndBeginsAnew) {
    const float wounded = Attribute(AttributeType::MaxHealth) / 2;
    EXPECT_TRUE(RunUntil([&] { return Attribute(AttributeType::CurrentHealth) < wounded; }, 60));
    Hero().ForceDie(false);
    const auto lives = [&] { return Attribute(AttributeType::CurrentHealth) > wounded; };
    EXPECT_TRUE(RunUntil(lives, 10));
    EXPECT_EQ(Attribute(AttributeType::LeftReliveCount), 0);

    Hero().ForceDie(false);
    EXPECT_TRUE(RunUntil([&] { return Monsters().empty(); }, 10));
    EXPECT_TRUE(RunUntil([&] { return lives() && Monsters().size() == 4; }, 10));
    EXPECT_EQ(Attribute(AttributeType::LeftReliveCount), 1);
}

TEST_F(ArenaTest, AScanEndsEachWaveAndTheWardenFightsOnceHeHasEntered) {
    Hero().AddTag(ActorTag::Unbeatable);
    const auto boss = [] {
        return !Monsters().empty() && Monsters().front()->IsBoss() ? Monsters().front().Get() : nullptr;
    };
    const InputSystem& input = *SystemController::InputSystem;
    for (int wave = 0; wave < 10 && boss() == nullptr; wave++) {
        KillAll();
        EXPECT_TRUE(RunUntil([&] { return !input.GetPlayerControlState(); }, 10));
        EXPECT_TRUE(RunUntil([&] { return input.GetPlayerControlState() && !Monsters().empty(); }, 10));
    }
    ASSERT_NE(boss(), nullptr);
    EXPECT_TRUE(RunUntil([&] { return boss()->SkillDirector().IsExecutingSkill(); }, 15));
}

}  // namespace
}  // namespace Ashvane
