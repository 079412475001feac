/*
 * Tests monsters from birth to death on the battlefield: shield and health, health bars, the
 * behaviour tree, smoke, collision, navigation and dramas. Blows go through the damage system, and
 * their effects are read from the monster, its materials, the widgets on the canvas or the last
 * event its tree has heard. Some effects are there at once, while others need a frame or a
 * finished load, which is why frames are run between a blow and its check. Expected numbers come
 * from the rows and clips that Fighters writes.
 */
#include "actors/MonsterActor.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "actors/Battlefield.h"
#include "actors/GameEvents.h"
#include "combat/DamageSystem.h"
#include "combat/damage/Fighters.h"
#include "core/helpers/NavMeshDefine.h"
#include "effects/ShaderDefine.h"
#include "engine/behaviour/Blackboard.h"
#include "engine/behaviour/TreeAsset.h"
#include "engine/behaviour/TreeOwner.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavRay.h"
#include "engine/render/Material.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "levels/GameLevelRoom.h"
#include "ui/BloodElement.h"
#include "ui/PositionNotifyManager.h"

namespace Ashvane {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class MonsterActorTest : public testing::Test, public Engine::Tracked {
public:
    void HearBossBar(const GameEvent::BossBloodActiveEvent& event) {
        m_Log.push_back(event.Active ? "bar of " + event.Name : "no bar");
    }
    void HearBossHealth(const GameEvent::BossBloodUpdateEvent& event) {
        // Rounded rather than cut off, so a small float error can't turn 95% into 94%.
        m_Log.push_back(std::to_string(std::lround(event.Percent * 100)) + "%");
    }

protected:
    static constexpr int Husk = Fighters::Husk, Brute = Fighters::Brute, Boss = Fighters::Boss;

    // Blows for which the maker doesn't matter come from the trap. A test that needs the
    // attributes of an attacker passes another actor instead.
    void Strike(MonsterActor& monster, float damage) { Strike(monster, damage, m_Trap); }
    static void Strike(MonsterActor& monster, float damage, IDamageMaker& maker) {
        DamageSystem::ApplyDamage(maker, monster, {.Damage = damage});
    }
    static float Health(const MonsterActor& monster) {
        return monster.Attribute().GetValue(AttributeType::CurrentHealth);
    }
    // Stays 0 until the tree hears something. Then 1 and 2 are the start and end of a hit, 3 and 4
    // those of a death.
    static int Heard(const MonsterActor& monster) {  // the last event that the tree has received
        return monster.GetBehaviorTree().Variables().Get<int>("Heard");
    }
    // Searched anew at each call, because bars come and go while frames run.
    static std::vector<BloodElement*> Bars() { return Engine::FindRoot("DynamicCanvas")->Below<BloodElement>(); }
    static float Fill(const BloodElement& bar, const char* part) {
        return bar.Object().Child(part)->Get<Engine::Image>()->Fill;
    }

    Battlefield m_Field;
    // Refers into m_Field and so has to be declared after it.
    Engine::World& m_World = m_Field.World;
    TestMaker m_Trap;
    std::vector<std::string> m_Log;
};

TEST_F(MonsterActorTest, AnEliteLosesItsShieldBeforeItsHealth) {
    MonsterActor& monster = m_Field.AddMonster(Husk, {}, true);
    const Engine::Color yellow = monster.Materials.at(0)->Tint(ShaderDefine::OutlineColor);
    EXPECT_GT(yellow.r, 0.9f);
    ASSERT_EQ(Bars().size(), 1u) << "it has its bar from its birth on";
    const BloodElement& bar = *Bars()[0];
    EXPECT_EQ(Fill(bar, "Animator/EliteHp/EliteBlood"), 1);

    // Three blows of 30 take 90 of the 100 points of shield and leave the health alone.
    for (int i = 0; i < 3; i++) Strike(monster, 30);
    m_World.Frame();
    EXPECT_EQ(monster.ShieldHp(), 10);
    EXPECT_EQ(monster.Material(), Tables::BodyMaterial::Shield);
    EXPECT_EQ(Heard(monster), 0) << "no hit comes through";
    EXPECT_FLOAT_EQ(Fill(bar, "Animator/EliteHp/EliteBlood"), 0.1f);

    // The shield has 10 left, so it breaks and the other 20 points of the blow don't reach the
    // health. The outline turns from yellow to black at the same time.
    Strike(monster, 30);
    m_World.Frame();
    EXPECT_EQ(Health(monster), 100) << "what is beyond the shield is lost";
    EXPECT_EQ(monster.Material(), Tables::BodyMaterial::Meat);
    EXPECT_EQ(monster.Materials.at(0)->Tint(ShaderDefine::OutlineColor), (Engine::Color{0, 0, 0, 1}));
    EXPECT_EQ(Heard(monster), 1) << "the blow that breaks the shield hurts";
    EXPECT_FALSE(bar.Object().Child("Animator/EliteHp")->Active());
    // No frame runs before the check, as the bar follows the health at once.
    Strike(monster, 25);
    EXPECT_EQ(Health(monster), 75);
    EXPECT_EQ(Fill(bar, "Animator/Blood"), 0.75f);
}

TEST_F(MonsterActorTest, AShieldCountsInWholePointsAndFearsShieldBreakers) {
    MonsterActor &monster = m_Field.AddMonster(Husk, {}, true), &other = m_Field.AddMonster(Husk, {3, 0, 0});
    // The rest is rounded, with halves going to the even number: 89.5 becomes 90 and 78.5 becomes
    // 78. A blow of 0.4 leaves 77.6, which is 78 again, so it changes nothing.
    const struct {
        float Damage, Left;
    } hits[] = {{10.5f, 90}, {11.5f, 78}, {0.4f, 78}};
    for (const auto& [damage, left] : hits) {
        Strike(monster, damage);
        EXPECT_EQ(monster.ShieldHp(), left) << damage;
    }
    // The attacker's addition raises 20 to 20 * 1.5 = 30, and 78 - 30 is 48.
    other.Attribute().SetValue(AttributeType::DamageToShieldAddition, 0.5f);
    Strike(monster, 20, other);
    EXPECT_EQ(monster.ShieldHp(), 48);
}

TEST_F(MonsterActorTest, AHealthBarComesWithTheFirstWoundAndGoesWithItsMonster) {
    MonsterActor& monster = m_Field.AddMonster(Husk, {});
    EXPECT_THAT(Bars(), IsEmpty());
    Strike(monster, 10);
    // The second blow falls before the bar has been loaded. It must not bring a second bar, and
    // the one that appears has to show both wounds.
    Strike(monster, 10);
    m_World.Frames(3);
    ASSERT_EQ(Bars().size(), 1u);
    EXPECT_FLOAT_EQ(Fill(*Bars()[0], "Animator/Blood"), 0.8f);
    monster.AddToAttribute(AttributeType::CurrentHealth, 10);
    EXPECT_FLOAT_EQ(Fill(*Bars()[0], "Animator/Blood"), 0.9f) << "it got health back";
    Engine::Destroy(monster.Object());
    m_World.Frame();
    EXPECT_THAT(Bars(), IsEmpty());

    Strike(m_Field.AddMonster(Husk, {}), 100);
    EXPECT_THAT(Bars(), IsEmpty()) << "the pool has one at once, but not for the dead";
    // The pool has a single bar to give at once, so the others have to wait for theirs. By the
    // time those arrive, the second monster is dead and the third destroyed, and both bars must be
    // left out.
    MonsterActor &first = m_Field.AddMonster(Husk, {}), &second = m_Field.AddMonster(Husk, {3, 0, 0}),
                 &third = m_Field.AddMonster(Husk, {6, 0, 0});
    for (MonsterActor* hurt : {&first, &second, &third}) Strike(*hurt, 10);
    Strike(second, 90);
    Engine::Destroy(third.Object());
    m_World.Frames(5);
    EXPECT_EQ(Bars().size(), 1u) << "neither the dead one nor the one that is gone gets what it has waited for";
}

TEST_F(MonsterActorTest, TheHealthBarShowsLostHealthForAMoment) {
    MonsterActor& monster = m_Field.AddMonster(Husk, {});
    Strike(monster, 10);
    m_World.Frames(3);
    const BloodElement& bar = *Bars().at(0);
    m_World.Run(0.2f);
    // A new blow starts the delay again. Almost half a second has passed since the first one when
    // FakeBlood is checked, and it is still full. It then sinks within a short time to the real
    // 0.4.
    Strike(monster, 50);
    m_World.Run(0.28f);
    EXPECT_EQ(Fill(bar, "Animator/FakeBlood"), 1);
    m_World.Run(0.08f);
    EXPECT_LT(Fill(bar, "Animator/FakeBlood"), 0.9f);
    EXPECT_GT(Fill(bar, "Animator/FakeBlood"), 0.5f);
    m_World.Run(0.1f);
    EXPECT_FLOAT_EQ(Fill(bar, "Animator/FakeBlood"), 0.4f);

    Engine::Destroy(monster.Object());
    m_World.Frame();
    Strike(m_Field.AddMonster(Husk, {}), 10);
    // The bar comes back from the pool as the same object, so what it showed for the last monster
    // has to be reset.
    EXPECT_EQ(Bars().at(0), &bar);
    EXPECT_EQ(Fill(bar, "Animator/FakeBlood"), 1) << "the bar of the next monster begins full";
}

TEST_F(MonsterActorTest, TheScreenShowsTheHealthOfABoss) {
    // The listeners are added before the boss, because its bar is announced while it arrives.
    EventDispatcher<GameEvent::BossBloodActiveEvent>::AddListener(Engine::Bind<&MonsterActorTest::HearBossBar>(*this));
    EventDispatcher<GameEvent::BossBloodUpdateEvent>::AddListener(
        Engine::Bind<&MonsterActorTest::HearBossHealth>(*this));
    MonsterActor& boss = m_Field.AddMonster(Boss, {});
    // Of 1000 health, a blow of 100 leaves 90%, and 50 given back make it 95%. A boss has no bar
    // of its own above it.
    Strike(boss, 100);
    boss.AddToAttribute(AttributeType::CurrentHealth, 50);
    m_World.Frames(3);
    EXPECT_THAT(Bars(), IsEmpty());
    Engine::Destroy(boss.Object());
    m_World.Frame();
    EXPECT_THAT(m_Log, ElementsAre("bar of Warden", "90%", "95%", "no bar"));
}

TEST_F(MonsterActorTest, HitsAndDeathAreReportedToTheBehaviourTree) {
    MonsterActor &monster = m_Field.AddMonster(Husk, {}), &sturdy = m_Field.AddMonster(Brute, {3, 0, 0});
    ASSERT_TRUE(monster.GetBehaviorTree().Running());
    Strike(monster, 10);
    Strike(sturdy, 10);
    m_World.Frame();
    EXPECT_EQ(Heard(monster), 1);
    EXPECT_EQ(Heard(sturdy), 0) << "nothing interrupts it";
    // The hurt clip lasts 0.2 s, so its end has been reported by now. The same holds for the death
    // further down.
    m_World.Run(0.3f);
    EXPECT_EQ(Heard(monster), 2);
    Strike(monster, 90);
    m_World.Frame();
    EXPECT_EQ(Heard(monster), 3);
    m_World.Run(0.3f);
    EXPECT_EQ(Heard(monster), 4);
    monster.Clear();
    EXPECT_FALSE(monster.GetBehaviorTree().Running());

    // This reference doesn't keep the tree loaded. Both monsters use the same asset, so it must
    // survive the first one and be released with the last.
    const Engine::Ref<Engine::TreeAsset> tree = monster.GetBehaviorTree().Tree();
    Engine::Destroy(monster.Object());
    m_World.Frame();
    EXPECT_TRUE(tree) << "the other one has it too";
    Engine::Destroy(sturdy.Object());
    m_World.Frame();
    EXPECT_FALSE(tree);
}

TEST_F(MonsterActorTest, ADeadMonsterLeavesSmokeForAMoment) {
    MonsterActor& monster = m_Field.AddMonster(Brute, {2, 0, 3});
    Strike(monster, 100);
    // The smoke is loaded after the death, so it isn't there in the same frame.
    m_World.Frames(3);
    const Engine::SceneObject* const smoke = Engine::FindRoot("EF_Common_die01");
    ASSERT_NE(smoke, nullptr);
    EXPECT_EQ(smoke->GetTransform().Position(), monster.Position());
    EXPECT_EQ(smoke->Child("Smoke")->GetTransform().LocalScale(), (Engine::Vector3{3, 1, 4})) << "as wide as a fat one";
    // The smoke lasts 0.5 s and must have removed itself by then.
    m_World.Run(0.6f);
    EXPECT_EQ(Engine::FindRoot("EF_Common_die01"), nullptr);
}

TEST_F(MonsterActorTest, ADyingMonsterBlocksNobodysWay) {
    PlayerActor& hero = m_Field.AddHero();
    MonsterActor& monster = m_Field.AddMonster(Husk, {0, 0, 2});
    // Puts the hero back at the start and lets him walk 4 m straight through the monster's place
    // at z = 2. He gets past 3.9 just if nothing stops him.
    const auto cross = [&] {
        hero.SetPosition({});
        hero.TranslatePosition({0, 0, 4});
        return hero.Position().z > 3.9f;
    };
    EXPECT_FALSE(cross());
    // With one relive left, death is not the end: the monster lies for the 0.2 s of the death clip
    // and then rises, and from then on it has to block the way again.
    monster.Attribute().InitializeValue(AttributeType::MaxReliveCount, 1);
    monster.Attribute().InitializeValue(AttributeType::LeftReliveCount, 1);
    Strike(monster, 100);
    m_World.Frame();
    EXPECT_TRUE(cross());
    m_World.Run(0.3f);
    EXPECT_FALSE(cross()) << "it rises again";
}

TEST_F(MonsterActorTest, ABehaviourTreeLoadedAfterTheDeathDoesntStart) {
    // The load is held before the monster is made, so the death surely comes while the tree is
    // still on its way.
    m_World.HoldLoads("Tree");
    MonsterActor& monster = m_Field.AddMonster(Husk, {});
    monster.ForceDie(false);
    m_World.ReleaseLoads("Tree");
    m_World.Frames(3);
    EXPECT_FALSE(monster.GetBehaviorTree().Running());
}

TEST_F(MonsterActorTest, OnlyFlyingMonstersMayCrossAreasForFlying) {
    const int air = NavMeshDefine::CanFly().Mask;
    // If the mask were 0, both comparisons below would hold without showing anything.
    ASSERT_NE(air, 0);
    EXPECT_EQ(m_Field.AddMonster(Husk, {}).NavMeshQueryFilter().AreaMask & air, 0);
    EXPECT_EQ(m_Field.AddMonster(Boss, {3, 0, 0}).NavMeshQueryFilter().AreaMask & air, air);
}

TEST_F(MonsterActorTest, AStoppedMonsterGoesOnAtItsOwnSpeed) {
    MonsterActor& monster = m_Field.AddMonster(Husk, {});
    auto& agent = *monster.Object().Get<Engine::NavAgent>();
    agent.SetDestination({6, 0, 0});
    // At a speed of 3 the monster covers 3 m in this second, half of its way.
    m_World.Run(1);
    EXPECT_NEAR(monster.Position().x, 3, 0.1f);
    monster.Stop(true);
    m_World.Run(0.5f);
    EXPECT_NEAR(monster.Position().x, 3, 0.1f);
    // Ending the stop restores the speed but not the destination, so the monster stands until it
    // gets a new one. Then half a second brings it 1.5 m further.
    monster.Stop(false);
    m_World.Run(0.5f);
    EXPECT_NEAR(monster.Position().x, 3, 0.1f) << "it has forgotten where it went";
    agent.SetDestination({6, 0, 0});
    m_World.Run(0.5f);
    EXPECT_NEAR(monster.Position().x, 4.5f, 0.1f);
}

TEST_F(MonsterActorTest, TheFirstVisibleMonsterOfAKindMayStartADrama) {
    auto& room = Engine::CreateObject("Room").Add<GameLevelRoom>();
    // The room keeps a pointer to this row, so the row has to live as long as the room uses it.
    const Tables::LevelRoom row{.LevelType = Tables::LevelType::Encounter};
    room.LevelData = &row;
    room.MonsterDramaRemainTime = 2;
    // The room and the screen have to be ready before the monsters, which are noticed as soon as
    // they appear.
    SystemController::GameLevelSystem->CurrentRoom = &room;
    Engine::SceneObject& screen = Engine::CreateWidget("Screen");
    screen.Add<Engine::Canvas>();
    auto* const area = Engine::RectTransform::Of(&screen.GetTransform());
    // Anchors from 0 to 1 and no extra size make the area cover the whole canvas, so whatever the
    // camera sees counts as visible.
    area->AnchorMin = {0, 0}, area->AnchorMax = {1, 1}, area->Size = {0, 0};
    screen.Add<PositionNotifyManager>().ScreenRect = area;

    // Two husks in view lower the remaining number from 2 to 1, not to 0, because just the first
    // of a kind counts.
    for (int i = 0; i < 2; i++) m_Field.AddMonster(Husk, {0, 0, 5});
    m_Field.AddMonster(Brute, {0, 0, -5});  // behind the camera
    EXPECT_TRUE(room.NoDramaMonsters.contains(Husk));
    EXPECT_FALSE(room.NoDramaMonsters.contains(Brute));
    EXPECT_EQ(room.MonsterDramaRemainTime, 1);
}

}  // namespace
}  // namespace Ashvane
