/*
 * Lets a monster shoot at a hero who reflects, and follows the bullet there and back. The hero
 * must stay unhurt, and the monster must lose the bullet's damage raised by the reflect power. The
 * bullet has to keep its size on the way back, and the time allowed is too short for its first
 * speed.
 */
#include <gtest/gtest.h>

#include "actors/Battlefield.h"
#include "combat/BulletSystem.h"
#include "combat/bullets/Bullet.h"
#include "core/pools/ObjectPool.h"
#include "support/Authored.h"

namespace Ashvane {
namespace {

TEST(BulletReflectTest, AHeroWhoReflectsSendsABulletBackToTheMonster) {
    Battlefield field;
    PlayerActor& hero = field.AddHero({0, 0, 0});
    // The monster's capsule has a radius of 0.5, so its side is 0.4 away from the bullet's line. A
    // radius of 0.2 would miss it, but scaled by 3 it is 0.6 and hits.
    MonsterActor& monster = field.AddMonster(Fighters::Husk, {0.9f, 0, 4});  // only a large bullet hits it
    field.World.Run(0.5f);
    hero.Attribute().SetValue(AttributeType::ReflectPower, 0.5f);  // the chapter adds 1
    hero.AddTag(ActorTag::ReflectAll);

    BulletDescriptor arrow;
    Author<Engine::Asset>(arrow, R"({"Mode": {"kind": "BulletMode_ByCount", "HitCount": 2, "Damage": "$Damage"},
        "Movement": {"kind": "BulletMovement_GoStraight", "Speed": 10},
        "Trigger": {"kind": "BulletTrigger_Sphere", "Radius": 0.2}})");
    VariableContainer& variables = ObjectPool<VariableContainer>::Get();
    const VariableDefine damage{.Name = "Damage", .GUID = "Damage", .Value = 10};
    variables.Initialize({&damage, 1});
    const BulletOrder order{
        .TargetFilter = TargetFilter::MonsterTarget, .Scale = 3, .Descriptor = &arrow, .Variables = &variables};
    // Turned by 180 degrees, the bullet flies from z = 3 towards the hero at 0. The lease becomes
    // empty when this first bullet ends.
    const Engine::Lease<Bullet> shot =
        SystemController::BulletSystem->EmitBullet(monster, {0, 1, 3}, Engine::AngleAxis(180, {0, 1, 0}), order);
    const float health = monster.Attribute().GetValue(AttributeType::CurrentHealth);
    while (shot) field.World.Frame();
    EXPECT_EQ(hero.Attribute().GetValue(AttributeType::CurrentHealth), 300);
    // At 20 metres per second it covers 3.2 m in this time. The way back is a little over 2 m,
    // which the first speed, with 1.6 m, would not manage.
    field.World.Run(0.16f);  // the bullet returns at twice its speed
    EXPECT_EQ(monster.Attribute().GetValue(AttributeType::CurrentHealth), health - 15);
}

}  // namespace
}  // namespace Ashvane
