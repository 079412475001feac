/*
 * Tests how hits find their targets: the shared list of objects that can be hit, the layers that a
 * filter reaches, and two helpers that remember targets by number. The list is filled when
 * components start, so a world must exist and run a frame before it is read.
 */
#include <gtest/gtest.h>

#include "combat/FightSystems.h"
#include "combat/damage/DamageTaker.h"
#include "combat/damage/Fighters.h"
#include "combat/damage/TargetChecker.h"
#include "combat/damage/TargetDetect.h"
#include "combat/damage/TargetTimer.h"
#include "core/helpers/LayerDefine.h"
#include "engine/scene/Layers.h"

namespace Ashvane {
namespace {

using Takers = std::vector<DamageTaker*>;

TEST(DamageTakerTest, AnObjectIsListedWhileItCanBeHit) {
    FightWorld world;
    const auto create = [] {
        Engine::SceneObject& object = Engine::CreateObject("Taker");
        object.Add<TestTaker>();
        return &object.Add<DamageTaker>();
    };
    DamageTaker *const first = create(), *const second = create();
    // This object has nothing that takes damage, so its `DamageTaker` removes itself on the first
    // frame, which the reference shows.
    const Engine::Ref<DamageTaker> lonely = &Engine::CreateObject("Stone").Add<DamageTaker>();
    EXPECT_TRUE(DamageTaker::Takers().empty());
    world.Frame();
    EXPECT_EQ(DamageTaker::Takers(), (Takers{first, second}));
    EXPECT_EQ(first->Taker(), first->Object().Get<TestTaker>());
    EXPECT_FALSE(lonely);

    first->Object().SetActive(false);
    EXPECT_EQ(DamageTaker::Takers(), Takers{second});
    first->Object().SetActive(true);
    // An object that is activated again joins at the end, so the order is now reversed.
    EXPECT_EQ(DamageTaker::Takers(), (Takers{second, first}));
    Engine::DestroyNow(second->Object());
    EXPECT_EQ(DamageTaker::Takers(), Takers{first});
}

TEST(TargetDetectTest, AFilterReachesLayers) {
    FightWorld world;
    const int player = LayerDefine::Player().Mask, monster = LayerDefine::Monster().Mask;
    const struct {
        TargetFilter Filter;
        int Mask;
    } cases[] = {
        {TargetFilter::None, 0},
        {TargetFilter::MonsterTarget, player},
        {TargetFilter::PlayerTarget, monster},
        {TargetFilter::DestructibleTarget, monster},
        {TargetFilter::TrapTarget, player | monster},
        {TargetFilter::All, player | monster},
        {TargetFilter::Trap | TargetFilter::Destructible, 0},
    };
    TestMaker maker;
    auto& taker = Engine::CreateObject("Taker").Add<TestTaker>();
    for (const auto& [filter, mask] : cases) {
        // Set anew in each round, because the round ends with the maker on the hero's layer.
        maker.OnLayer = LayerDefine::Monster().Index;
        EXPECT_EQ(TargetDetect::GetTargetLayer(maker, filter), mask);
        taker.Object().Layer = LayerDefine::Player().Index;
        EXPECT_EQ(TargetDetect::IsTargetValid(maker, taker, filter), (mask & player) != 0);
        maker.OnLayer = LayerDefine::Player().Index;  // the hero can hit bullets, too
        EXPECT_EQ(TargetDetect::GetTargetLayer(maker, filter), mask | LayerDefine::Bullet().Mask);
    }
}

TEST(TargetCheckerTest, AClearedCheckerForgetsItsTargets) {
    TargetChecker checker;
    // `Add` returns whether the target was new.
    EXPECT_TRUE(checker.Add(7));
    EXPECT_FALSE(checker.Add(7));
    checker.Dispose();
    EXPECT_FALSE(checker.Contains(7));
    EXPECT_TRUE(checker.Add(7));
}

TEST(TargetTimerTest, EachCheckRestartsTheInterval) {
    FightWorld world;
    TargetTimer timer;
    EXPECT_FALSE(timer.Check(7, 1));
    world.Run(1.5f, 0.1f);
    EXPECT_TRUE(timer.Check(7, 1));
    // The checks span 20 * 0.1 = 2 s, twice the interval, yet all fail: a failed check restarts
    // the time as well, so no more than 0.1 s ever passes between two.
    for (int i = 0; i < 20; i++) {
        world.Frame(0.1f);
        EXPECT_FALSE(timer.Check(7, 1));
    }
}

}  // namespace
}  // namespace Ashvane
