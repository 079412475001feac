#include "actors/RetreatMotion.h"

#include <gtest/gtest.h>

#include "actors/Battlefield.h"
#include "combat/DamageSystem.h"
#include "combat/damage/Fighters.h"
#include "engine/base/Text.h"
#include "engine/render/Material.h"

namespace Ashvane {
namespace {

using Engine::Vector3;

class RetreatMotionTest : public testing::Test {
protected:
    static float Lost(const Actor& actor) {
        return actor.Attribute().GetValue(AttributeType::MaxHealth) -
               actor.Attribute().GetValue(AttributeType::CurrentHealth);
    }

    Battlefield m_Field;
};

// A husk has mass 2, and the factors of this chapter are 1. Speeds fall from 1 to 0 during a knock-back.
TEST_F(RetreatMotionTest, AKnockBackSlowsDown) {
    MonsterActor& husk = m_Field.AddMonster(Fighters::Husk, {});
    PlayerActor& hero = m_Field.AddHero({0, 0, -3});
    DamageInfo push{{.RetreatSpeed = 10}};
    push.Damage = 10;
    push.SourcePosition = hero.Position() + Vector3{0, 1.1f, 0};  // of an arrow
    DamageSystem::ApplyDamage(hero, husk, push);
    m_Field.World.Frame();
    EXPECT_NEAR(husk.Position().z, 0.2f, 0.01f);
    m_Field.World.Frames(20);
    EXPECT_NEAR(husk.Position().z, 1.1f, 0.1f);
    EXPECT_EQ(Lost(husk), 10);

    MonsterActor& brute = m_Field.AddMonster(Fighters::Brute, {4, 0, 0});
    DamageSystem::ApplyDamage(hero, brute, push);
    m_Field.World.Frames(20);
    EXPECT_EQ(brute.Position(), (Vector3{4, 0, 0})) << "its row says that nothing moves it";
}

TEST_F(RetreatMotionTest, AKnockedBackActorHurtsThoseInItsWay) {
    MonsterActor& husk = m_Field.AddMonster(Fighters::Husk, {});
    MonsterActor& other = m_Field.AddMonster(Fighters::Husk, {0, 0, 1.2f});
    PlayerActor& hero = m_Field.AddHero({0, 0, -3});
    hero.Attribute().SetValue(AttributeType::RetreatPower, 0.5f);
    husk.Retreat(&hero, {0, 0, 1}, 20);
    m_Field.World.Frame();
    EXPECT_EQ(Lost(other), 60);  // 1.5 * 2 * 20
    EXPECT_EQ(Lost(husk), 0);
    m_Field.World.Frames(20);
    EXPECT_NEAR(husk.Position().z, 0.2f, 0.01f) << "the bodies touch";
    EXPECT_EQ(Lost(other), 60) << "only the first touch hurts";
}

TEST_F(RetreatMotionTest, AWallHurtsMonstersThatAreKnockedAgainstIt) {
    MonsterActor& husk = m_Field.AddMonster(Fighters::Husk, {0, 0, 9});
    PlayerActor& hero = m_Field.AddHero({3, 0, 7});
    const auto speedLine = [&] { return husk.Materials.at(0)->Value(Engine::NameHash("_Direction")).w; };
    husk.Retreat(&hero, {0, 0, 1}, 15);
    m_Field.World.Frame();
    EXPECT_GT(speedLine(), 0);
    m_Field.World.Frames(20);
    EXPECT_EQ(speedLine(), 0) << "it ends with the way, at the wall";
    EXPECT_GT(Lost(husk), 0);
    hero.Retreat(&husk, {0, 0, 1}, 300);  // the hero takes no damage
    m_Field.World.Frames(20);
    EXPECT_EQ(Lost(hero), 0);
    EXPECT_GT(hero.Position().z, 9);
}

TEST_F(RetreatMotionTest, AKnockBackWithoutItsMakerDoesNoDamage) {
    MonsterActor& husk = m_Field.AddMonster(Fighters::Husk, {0, 0, 8});
    {
        TestMaker maker;
        husk.Retreat(&maker, {0, 0, 1}, 20);
    }
    m_Field.World.Frames(20);
    EXPECT_GT(husk.Position().z, 9);
    EXPECT_EQ(Lost(husk), 0);
}

TEST(RetreatMotionWithoutTimeTest, AKnockBackMovesNobody) {
    Battlefield field(0);
    MonsterActor& husk = field.AddMonster(Fighters::Husk, {});
    TestMaker maker;
    husk.Retreat(&maker, {0, 0, 1}, 20);
    field.World.Frames(3);
    EXPECT_EQ(husk.Position(), Vector3());
}

}  // namespace
}  // namespace Ashvane
