// How monsters are born, summon others, and use effects and sounds.
#include <gtest/gtest.h>

#include "actors/AnimationDefinition.h"
#include "actors/AnimatorDirector.h"
#include "battle/FightingGround.h"
#include "combat/DamageSystem.h"
#include "combat/damage/Fighters.h"
#include "effects/VFXInstance.h"
#include "effects/VFXSystem.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/NavAgent.h"

namespace Ashvane {
namespace {

using AnimationDefinition::State;

class MonsterTasksTest : public testing::Test, public Engine::Tracked {
public:
    void CountBirth() { m_Births++; }  // counts the births after the subscription

protected:
    static constexpr int Husk = FightingGround::Husk, Warden = FightingGround::Warden;

    void Strike(MonsterActor& monster) { DamageSystem::ApplyDamage(m_Trap, monster, {.Damage = 1}); }
    static std::size_t Monsters() { return SystemController::MonsterSpawnSystem->AllMonsters().size(); }

    FightingGround m_Ground;
    TestMaker m_Trap;
    int m_Births = 0;
};

TEST_F(MonsterTasksTest, AMonsterCantBeHurtDuringItsOnlyBirth) {
    MonsterActor& husk = m_Ground.AddMonster(Husk, {});
    husk.Animator().AddStateEnterListener(State::Born, Engine::Bind<&MonsterTasksTest::CountBirth>(*this));
    const float whole = husk.Attribute().GetValue(AttributeType::CurrentHealth);
    const auto strike = [&] {
        Strike(husk);
        return husk.Attribute().GetValue(AttributeType::CurrentHealth) < whole;
    };
    m_Ground.World.Frames(2);
    EXPECT_FALSE(m_Ground.RunUntil(strike, 0.8f));
    EXPECT_TRUE(m_Ground.RunUntil(strike, 0.5f));
    m_Ground.World.Run(2);
    EXPECT_EQ(m_Births, 0) << "it began before";
}

TEST_F(MonsterTasksTest, ATaskMovesTheMonsterAlsoWithoutNamingItsNavAgent) {
    MonsterActor& husk = m_Ground.AddMonster(Husk, {});
    m_Ground.Try(husk, R"({ "kind": "StraightMove", "RandomMoveMin": 2, "RandomMoveMax": 2 })");
    EXPECT_TRUE(m_Ground.Succeeds(husk, 3));
}

TEST_F(MonsterTasksTest, ABossThatIsMetDuringItsBirthCanBeHurt) {
    MonsterActor& warden = m_Ground.AddMonster(Warden, {});
    m_Ground.World.Run(0.5f);
    EXPECT_TRUE(warden.HasAnyTag(ActorTag::Transparency));
    warden.GetBehaviorTree().SendEvent("BossBorn");
    m_Ground.World.Run(2);
    EXPECT_FALSE(warden.HasAnyTag(ActorTag::Transparency));
}

TEST_F(MonsterTasksTest, SummonedMonstersCountForTheirSummonerUntilTheyDie) {
    MonsterActor& lord = m_Ground.AddMonster(Husk, {}, false, true);
    m_Ground.Try(lord, R"({ "kind": "Repeat", "times": 3, "node": { "kind": "Summon", "SummonId": 408, "Slot": "Summon",
            "SummonParentMonsterActor": "$Self", "MaxLimit": true, "NowSummonCount": "$NowSummonCount",
            "LimitCount": 1 } },
        { "kind": "SummonInLevel", "SummonId": 408, "SummonParentMonsterActor": "$Self",
            "NowSummonCount": "$NowSummonCount" })");
    EXPECT_TRUE(m_Ground.Succeeds(lord, 1));
    EXPECT_TRUE(m_Ground.RunUntil([] { return Monsters() == 3; }, 1));
    m_Ground.World.Frames(3);
    const auto count = [&] { return lord.GetBehaviorTree().Variables().Get<int>("NowSummonCount"); };
    EXPECT_EQ(count(), 2) << "one of three, and one that has no limit";
    MonsterActor& shade = *SystemController::MonsterSpawnSystem->AllMonsters()[1];
    EXPECT_TRUE(shade.IsElite());
    EXPECT_LT(Distance(shade.Position(), lord.Position()), 2) << "the room has no place for it";
    EXPECT_EQ(shade.Object().Get<Engine::NavAgent>()->AvoidancePriority, 51);
    EXPECT_EQ(shade.GetBehaviorTree().Variables().Get<MonsterActor*>("SummonParentMonsterActor"), &lord);
    shade.ForceDie(false);
    m_Ground.World.Frames(2);
    EXPECT_EQ(count(), 1);
}

TEST_F(MonsterTasksTest, MonstersSummonedBesideAWallAppearInTheRoom) {
    MonsterActor& warden = m_Ground.AddMonster(Warden, {18.5f, 0, 0});
    warden.SetForward({1, 0, 0});
    m_Ground.Try(warden, R"({ "kind": "Summon", "SummonId": 408, "Slot": "Summon" })");
    EXPECT_TRUE(m_Ground.RunUntil([] { return Monsters() == 2; }, 1));
    EXPECT_LT(SystemController::MonsterSpawnSystem->AllMonsters()[1]->Position().x, 20) << "the floor ends there";
}

TEST_F(MonsterTasksTest, AMonsterCanRemoveAnotherOrKillAll) {
    MonsterActor &husk = m_Ground.AddMonster(Husk, {}), &other = m_Ground.AddMonster(Husk, {3, 0, 0});
    m_Ground.Try(husk, R"({ "kind": "RemoveMonster", "RemoveMonsterActor": "$Other" })");
    husk.GetBehaviorTree().Variables().Set("Other", &other);
    EXPECT_TRUE(m_Ground.RunUntil([] { return Monsters() == 1; }, 3));
    m_Ground.Try(husk, R"({ "kind": "KillAllMonster" })");
    m_Ground.World.Frames(2);
    EXPECT_EQ(Monsters(), 0u);
}

TEST_F(MonsterTasksTest, AReusedEffectIsntEndedByItsFormerTask) {
    MonsterActor& husk = m_Ground.AddMonster(Husk, {});
    m_Ground.Try(husk, R"({ "kind": "PlayParticleBySlotTrans", "ParticleName": "EF_Glow", "Slot": "Tip",
        "Particle": "$Effect" })");
    const auto effect = [&] { return husk.GetBehaviorTree().Variables().Get<VFXInstance*>("Effect"); };
    EXPECT_TRUE(m_Ground.RunUntil([&] { return effect() != nullptr; }, 1));
    VFXInstance* const glow = effect();
    EXPECT_GT(glow->GetTransform().Position().y, 1.5f);

    SystemController::VFXSystem->Release(glow);
    m_Ground.World.Run(0.5f);
    const auto next = SystemController::VFXSystem->GetInstance("EF_Glow", true);
    ASSERT_EQ(next.Value(), glow) << "it serves somebody else now";
    EXPECT_EQ(effect(), nullptr);
}

TEST_F(MonsterTasksTest, PlayAnimationLastsUntilTheAnimationEnds) {
    MonsterActor& husk = m_Ground.AddMonster(Husk, {});
    m_Ground.Try(husk, R"({ "kind": "PlayAnimation", "AnimaitonName": "Birth" })");
    m_Ground.World.Run(0.9f);
    EXPECT_EQ(FightingGround::Ended(husk), 0);
    EXPECT_TRUE(m_Ground.Succeeds(husk, 0.2f)) << "it lasts a second";
    m_Ground.Try(husk, R"({ "kind": "ForceReturn", "Result": "$Flag" })");
    EXPECT_TRUE(m_Ground.Fails(husk, 0.1f));
}

TEST_F(MonsterTasksTest, ABlowBendsABruteButInterruptsNothing) {
    MonsterActor& brute = m_Ground.AddMonster(FightingGround::Brute, {});
    m_Ground.Teach(brute, R"({ "root": { "kind": "Idle", "Forever": true } })");
    m_Ground.World.Run(2);
    const Engine::Animator& figure = brute.Animator().Animator();
    const auto bends = [&] { return figure.State(2).Name == Engine::NameHash("Flinch"); };
    EXPECT_FALSE(bends());
    Strike(brute);
    m_Ground.World.Frames(2);
    EXPECT_TRUE(bends());
    EXPECT_EQ(figure.State().Name, State::Locomotion);
    m_Ground.World.Run(0.5f);
    EXPECT_FALSE(bends());
}

TEST_F(MonsterTasksTest, TheWardenFallsAndLiesBeforeHeGoesUpInSmoke) {
    MonsterActor& warden = m_Ground.AddMonster(Warden, {});
    m_Ground.World.Run(2);
    warden.ForceDie(false);
    const auto dust = [] {
        const Engine::SceneObject* const effects = Engine::FindRoot("VFX_POOL");
        return effects != nullptr && effects->Child("EF_Fall") != nullptr;
    };
    const auto smoke = [] { return Engine::FindRoot("EF_Common_die01") != nullptr; };
    EXPECT_TRUE(m_Ground.RunUntil(dust, 1.1f));
    m_Ground.World.Run(0.3f);
    EXPECT_FALSE(smoke());
    EXPECT_TRUE(m_Ground.RunUntil(smoke, 0.4f));
    EXPECT_EQ(Monsters(), 1u);
    m_Ground.World.Run(1);
    EXPECT_EQ(Monsters(), 0u);
}

}  // namespace
}  // namespace Ashvane
