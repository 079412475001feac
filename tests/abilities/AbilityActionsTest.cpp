/*
 * Runs ability actions on a small battlefield and checks what they do to health, tags and buffs.
 * `Abilities` supplies the assets as JSON, `Acquire` gives one of them to the hero and starts it,
 * and `World.Run` lets time pass for delays, area hits and bullets. The expected numbers follow
 * from the assets, so a change there has to be carried over to the tests.
 */
#include <gtest/gtest.h>

#include "abilities/AbilityDescriptor.h"
#include "abilities/AbilityDirector.h"
#include "abilities/BuffDirector.h"
#include "abilities/IAbilityBehaviour.h"
#include "abilities/actions/AbilityAction.h"
#include "actors/Battlefield.h"
#include "battle/MonsterSpawnSystem.h"
#include "core/helpers/LayerDefine.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/scene/Objects.h"

namespace Ashvane {
namespace {

// The abilities of this test: 1 acts at once, 2 strikes a circle of 3 metres every 0.1 s, 3 shoots ahead.
TestAbilities Abilities() {
    // Of the others, 4 is the buff that the arrow of 3 attaches, 5 costs 400 health, which is more
    // than the hero has, and 6 costs 50 health if a monster is within 7 metres.
    return {.Assets = {R"({"kind": "Ability_TimeDriven", "ID": 1, "OnEnd": [
                {"kind": "AbilityAction_PlayVFX", "Target": "Target", "VFX": "Smoke"},
                {"kind": "AbilityAction_ModifierAttribute", "Attribute": "CurrentHealth", "AttributeModifier": -50},
                {"kind": "AbilityAction_ModifierAttributeByOther", "ModifyAttribute": "CurrentHealth",
                 "SourceAttribute": "MaxHealth", "ConversionRote": 0.1},
                {"kind": "AbilityAction_Delay", "DelayTime": 0.5, "Action":
                    {"kind": "AbilityAction_ApplyDamage", "Damage": "$Damage", "DamagePower": 2}}],
                "Variables": [{"Name": "Damage", "GUID": "Damage", "Value": 3}]})",
                       R"({"kind": "Ability_TimeDriven", "ID": 2, "Duration": 5, "OnStart": [
                {"kind": "AbilityAction_DamageDetect", "TargetFilter": ["Monster"], "DamageDetector":
                    {"kind": "DamageDetector_Circle", "Duration": 5, "Radius": 3, "Damage": 10}}]})",
                       R"({"kind": "Ability_TimeDriven", "ID": 3, "OnStart": [
                {"kind": "AbilityAction_CreateBullet", "TargetFilter": ["Monster"], "Descriptor": "Arrow",
                 "Locator": {"kind": "BulletLocator_AtPoint", "Offset": [0, 1, 1]},
                 "OnHit": [{"kind": "AbilityAction_AttachBuff", "Target": "Target", "BuffID": 4}]}]})",
                       R"({"kind": "Ability_Passivity", "ID": 4, "Duration": 9})",
                       R"({"kind": "Ability_TimeDriven", "ID": 5, "OnStart": [
                {"kind": "AbilityAction_ModifierAttribute", "Attribute": "CurrentHealth", "AttributeModifier": -400}]})",
                       R"({"kind": "Ability_TimeDriven", "ID": 6, "OnStart": [
                {"kind": "AbilityAction_NearMonster", "Radius": 7, "Action":
                    {"kind": "AbilityAction_ModifierAttribute", "Attribute": "CurrentHealth", "AttributeModifier": -50}}]})"},
            .Arrow = R"({"Mode": {"kind": "BulletMode_ByCount", "LifeTime": 1, "Damage": 1},
                "Movement": {"kind": "BulletMovement_GoStraight", "Speed": 10},
                "Trigger": {"kind": "BulletTrigger_Sphere", "Radius": 0.3}})",
            .Buffs = {{.ID = 4}}};
}

class AbilityActionsTest : public testing::Test {
protected:
    // For an ability that ends at once, the returned handler is already invalid.
    AbilityHandler Acquire(int id) {
        const AbilityHandler ability = m_Hero.AbilityDirector().CreateHandler({.ID = id}, &m_Hero);
        ability.Acquire();
        return ability;
    }
    static float Health(const Actor& actor) { return actor.Attribute().GetValue(AttributeType::CurrentHealth); }

    // Declared before m_Hero, which is initialized from it.
    Battlefield m_Field{0.2f, Abilities()};
    PlayerActor& m_Hero = m_Field.AddHero();
};

TEST_F(AbilityActionsTest, StepsWithoutATargetAreLeftOutAndDelaysOutlastTheAbility) {
    // Ability 1 has no Duration, so its OnEnd actions have run by the time `Acquire` returns. The
    // effect for "Target" has nobody to play on and must not stop the steps after it.
    EXPECT_FALSE(Acquire(1).IsValid());
    // The first modifier takes 50, and the second gives a tenth of the maximum of 300.
    EXPECT_EQ(Health(m_Hero), 300 - 50 + 30);
    m_Field.World.Run(0.4f);
    // The delay of 0.5 s isn't over yet.
    EXPECT_EQ(Health(m_Hero), 280);
    m_Field.World.Run(0.2f);
    // After 0.6 s the delayed damage has come: "$Damage" is 3, times a power of 2, so 280 - 6. The
    // variable still resolves although the ability ended long before.
    EXPECT_EQ(Health(m_Hero), 274);
}

TEST_F(AbilityActionsTest, AHeroWhoseAbilityCostsAllHealthDies) {
    Acquire(5);
    EXPECT_TRUE(m_Hero.HasAllTag(ActorTag::Death));
}

TEST_F(AbilityActionsTest, AStepForMonstersNearbyWaitsForOne) {
    // The vase has the monsters' layer and a collider but is no monster, so the search must not
    // count it.
    Engine::SceneObject& vase = Engine::CreateObject("Vase");
    vase.Layer = LayerDefine::Monster().Index;
    vase.Add<Engine::CapsuleCollider>();
    const auto spawn = [&](Engine::Vector3 position) {
        SystemController::MonsterSpawnSystem->SpawnMonster(Fighters::Husk, position, {}, false, false);
        m_Field.World.Run(0.1f);
    };
    spawn({0, 0, 9});
    Acquire(6);
    // The husk is 9 metres away, outside the radius of 7, so the inner action doesn't run.
    EXPECT_EQ(Health(m_Hero), 300);
    spawn({0, 0, 5});
    Acquire(6);
    // Lost 50 only once: the earlier attempt isn't made up for when a husk appears at 5 metres.
    EXPECT_EQ(Health(m_Hero), 250);
}

TEST_F(AbilityActionsTest, AnAreaHitEndsWithItsOwnersAbilities) {
    const MonsterActor& near = m_Field.AddMonster(Fighters::Husk, {0, 0, 2});
    MonsterActor& late = m_Field.AddMonster(Fighters::Husk, {0, 0, 8});
    Acquire(2).Deprive();  // the area hit goes on
    m_Field.World.Run(0.1f);
    // The circle of 3 metres reaches the husk at 2 metres and takes 10 of its 100, even though the
    // ability has been deprived.
    EXPECT_EQ(Health(near), 90);
    m_Hero.AbilityDirector().Clear();
    // Moved into the circle only after `Clear`. This husk hasn't been hit before, so a strike that
    // still came would show in its health.
    late.SetPosition({0, 0, 2});
    m_Field.World.Run(0.1f);
    EXPECT_EQ(Health(late), 100);
}

TEST_F(AbilityActionsTest, AnAreaHitThatIsOverLeavesNothingWithItsOwner) {
    Acquire(2);
    m_Field.World.Run(5.1f);
    // The area hit lasts 5 s. A listener that stayed behind would pile up on the director with
    // each use.
    EXPECT_EQ(m_Hero.AbilityDirector().OnDestroy.Count(), 0);
}

TEST_F(AbilityActionsTest, ABulletsTargetGetsTheBuffOfItsAbility) {
    const MonsterActor& husk = m_Field.AddMonster(Fighters::Husk, {0, 0, 5});
    Acquire(3);
    // The arrow starts 1 metre ahead and flies 10 metres a second, so it is now about 3 metres
    // out, short of the husk at 5.
    m_Field.World.Run(0.2f);
    EXPECT_TRUE(husk.BuffDirector().Buffs().empty());
    m_Field.World.Run(0.5f);
    // An assertion that stops the test, because the next line reads the first element.
    ASSERT_EQ(husk.BuffDirector().Buffs().size(), 1u);
    // The husk carries the buff, but the hero who shot the arrow remains its damage maker.
    EXPECT_EQ(husk.BuffDirector().Buffs()[0].Ability().Ability()->DamageMaker(), &m_Hero);
}

}  // namespace
}  // namespace Ashvane
