#include "samples/arena/Arena.h"

#include <gtest/gtest.h>

#include "abilities/BuffDirector.h"
#include "abilities/GodWishDirector.h"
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
#include "samples/arena/ArenaOrder.h"

namespace Ashvane {
namespace {

using Engine::Key;

// Tests the shipped arena, starting when its first wave has arrived.
class ArenaTest : public testing::Test {
protected:
    ArenaTest() {
        Engine::OpenScenes("Arena");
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
    static float Attribute(AttributeType attribute) { return Hero()->Attribute().GetValue(attribute); }
    static void KillAll() {
        for (const auto& monster : std::vector(Monsters())) monster->ForceDie(false);
    }

    Engine::World m_World{"content", GameFolders()};
};

TEST_F(ArenaTest, AHeroWhoStrikesThinsOutTheWave) {
    m_World.Press(Key::J);  // the hero goes on striking while the key is held
    const auto turnToTheFirst = [] { Hero()->SetForward(Monsters().front()->Position() - Hero()->Position()); };
    EXPECT_TRUE(RunUntil([&] { return Monsters().size() < 4 || (turnToTheFirst(), false); }, 30));
}

TEST_F(ArenaTest, AHeroWhoDoesntFightDiesRisesOnceAndBeginsAnew) {
    const float wounded = Attribute(AttributeType::MaxHealth) / 2;
    EXPECT_TRUE(RunUntil([&] { return Attribute(AttributeType::CurrentHealth) < wounded; }, 60));
    Hero()->ForceDie(false);
    const auto lives = [&] { return Attribute(AttributeType::CurrentHealth) > wounded; };
    EXPECT_TRUE(RunUntil(lives, 10));
    EXPECT_EQ(Attribute(AttributeType::LeftReliveCount), 0);

    Hero()->ForceDie(false);
    EXPECT_TRUE(RunUntil([&] { return Monsters().empty(); }, 10));
    EXPECT_TRUE(RunUntil([&] { return lives() && Monsters().size() == 4; }, 10));
    EXPECT_EQ(Attribute(AttributeType::LeftReliveCount), 1);
}

TEST_F(ArenaTest, AScanEndsEachWaveAndTheWardenFightsOnceHeHasEntered) {
    Hero()->AddTag(ActorTag::Unbeatable);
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

// Runs an ordered fight until the hero has won. Returns the number of frames and the remaining health.
std::pair<int, float> FightALancer() {
    Engine::World world("content", GameFolders());
    const ArenaOrder order{.Wishes = {52902}, .Buffs = {43002}, .Monsters = {105}};
    EXPECT_TRUE(order.Take());
    Engine::OpenScenes("Arena");
    const auto& monsters = SystemController::MonsterSpawnSystem->AllMonsters();
    for (int frame = 0; frame < 500 && monsters.empty(); frame++) world.Frame();
    const PlayerActor& hero = *Hero();
    EXPECT_EQ(monsters.at(0)->ID, 105);
    EXPECT_TRUE(hero.GodWish().AlreadyOwned(52902));
    EXPECT_EQ(hero.GodWish().GetOwned().size(), 3u);  // the wish and the two that it requires
    int frames = 0;
    for (world.Press(Key::J); frames < 3000 && !monsters.empty(); frames++) world.Frame();
    EXPECT_TRUE(monsters.empty());
    // An ordered buff doesn't end, although its row gives it only a few seconds.
    EXPECT_EQ(hero.BuffDirector().Buffs().at(0).ID, 43002);
    return {frames, hero.Attribute().GetValue(AttributeType::CurrentHealth)};
}

TEST(ArenaOrderTest, AFightIsAsOrderedAndTheSameEachTime) { EXPECT_EQ(FightALancer(), FightALancer()); }

TEST(ArenaOrderTest, NoOrderedWishTakesThePlaceOfAnother) {
    Engine::World world("content", GameFolders());
    // The first wish requires one like 53101, which has the same slot as the second wish.
    const std::vector<int> wishes{53004, 51101};
    EXPECT_TRUE(ArenaOrder{.Wishes = wishes}.Take());
    Engine::OpenScenes("Arena");
    const auto& monsters = SystemController::MonsterSpawnSystem->AllMonsters();
    for (int frame = 0; frame < 500 && monsters.empty(); frame++) world.Frame();
    const GodWishDirector& owned = Hero()->GodWish();
    for (const int wish : wishes) EXPECT_TRUE(owned.AlreadyOwned(wish)) << wish;
    EXPECT_EQ(owned.GetOwned().size(), 4u);
}

TEST(ArenaOrderTest, UnknownHeroesAndWishesAreRefused) {
    Engine::World world("content", GameFolders());
    EXPECT_FALSE((ArenaOrder{.Hero = 7, .Monsters = {105}}.Take()));
    EXPECT_EQ(world.Lines().back(), "There is no hero 7, valid: 1, 2");
    EXPECT_TRUE(ArenaOrder{.Wishes = {61001}}.Take());
    EXPECT_EQ(ArenaOrder::Taken().Hero, 1);  // the hero who can have this wish
    EXPECT_FALSE((ArenaOrder{.Hero = 2, .Wishes = {61001}}.Take()));
    EXPECT_EQ(world.Lines().back(), "Only hero 1 can have the wish 61001");
}

}  // namespace
}  // namespace Ashvane
