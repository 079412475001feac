#include <gtest/gtest.h>

#include "actors/Battlefield.h"
#include "combat/BulletSystem.h"
#include "combat/bullets/Bullet.h"
#include "combat/bullets/modes/BulletMode_ByCount.h"
#include "combat/bullets/movements/BulletMovement_GoStraight.h"
#include "combat/bullets/triggers/BulletTriggers.h"
#include "core/pools/ObjectPool.h"
#include "engine/data/Read.h"
#include "variables/DescribeVariables.h"

namespace Ashvane {
namespace {

struct Arrow : BulletDescriptor {
    Arrow() {
        auto mode = std::make_unique<BulletMode_ByCount>();
        mode->HitCount = 2;
        Engine::Faults none;
        Engine::Read(Engine::Json("$Damage"), mode->Damage, none);
        auto movement = std::make_unique<BulletMovement_GoStraight>();
        movement->Speed = 10;
        auto trigger = std::make_unique<BulletTrigger_Sphere>();
        trigger->Radius = 0.2f;
        Mode = std::move(mode), Movement = std::move(movement), Trigger = std::move(trigger);
    }
};

TEST(BulletReflectTest, AHeroWhoReflectsSendsABulletBackToTheMonster) {
    Battlefield field;
    PlayerActor& hero = field.AddHero({0, 0, 0});
    MonsterActor& monster = field.AddMonster(Fighters::Husk, {0, 0, 4});
    field.World.Run(0.5f);
    hero.Attribute().SetValue(AttributeType::ReflectPower, 0.5f);  // and 1 of the chapter
    hero.AddTag(ActorTag::ReflectAll);

    const Arrow arrow;
    VariableContainer& variables = ObjectPool<VariableContainer>::Get();
    const VariableDefine damage{.Name = "Damage", .GUID = "Damage", .Value = 10};
    variables.Initialize({&damage, 1});
    const BulletOrder order{.TargetFilter = TargetFilter::MonsterTarget, .Descriptor = &arrow, .Variables = &variables};
    const Engine::Lease<Bullet> shot =
        SystemController::BulletSystem->EmitBullet(monster, {0, 1, 3}, Engine::AngleAxis(180, {0, 1, 0}), order);
    const float health = monster.Attribute().GetValue(AttributeType::CurrentHealth);
    while (shot) field.World.Frame();
    EXPECT_EQ(hero.Attribute().GetValue(AttributeType::CurrentHealth), 300);
    field.World.Run(0.16f);  // it comes back twice as fast
    EXPECT_EQ(monster.Attribute().GetValue(AttributeType::CurrentHealth), health - 15);
}

}  // namespace
}  // namespace Ashvane
