#include <gmock/gmock.h>

#include "combat/bullets/BulletRange.h"

namespace Ashvane {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

constexpr auto Arrow = R"({
    "Mode": {"kind": "BulletMode_ByCount", "LifeTime": 1, "Damage": "$Damage", "DamagePower": 2},
    "Movement": {"kind": "BulletMovement_GoStraight", "Speed": 50},
    "Trigger": {"kind": "BulletTrigger_Sphere", "Radius": 0.2}})";

class BulletModesTest : public BulletRange {};

TEST_F(BulletModesTest, ByCountTheBulletEndsWithItsLastHit) {
    TestFighter &first = Stand({0, 0, 3}), &second = Stand({0, 0, 3.2f}), &third = Stand({0, 0, 3.4f});
    BulletDescriptor& arrow = Describe(Arrow);
    const Engine::Lease<Bullet> one = Emit(arrow);
    m_World.Frames(5);
    EXPECT_FALSE(one);
    EXPECT_THAT(Suffered(first), ElementsAre(20));
    EXPECT_THAT(Suffered(second), IsEmpty());

    Author(*arrow.Mode, R"({"HitCount": 3})");
    Emit(arrow);
    m_World.Frames(5);
    EXPECT_THAT(Suffered(first), ElementsAre(20, 20));
    EXPECT_THAT(Suffered(second), ElementsAre(20));
    EXPECT_THAT(Suffered(third), ElementsAre(20));
}

TEST_F(BulletModesTest, ATargetThatRefusesAHitIsAskedOnceAndDoesntCount) {
    TestFighter &closed = Stand({0, 0, 2}), &open = Stand({0, 0, 4});
    closed.Open = false;
    Emit(Describe(Arrow));
    m_World.Frames(10);
    EXPECT_EQ(closed.Asked, 1);
    EXPECT_THAT(Suffered(open), ElementsAre(20));
}

TEST_F(BulletModesTest, ALargeBulletHitsWhatASmallOnePasses) {
    TestFighter& aside = Stand({1, 0, 3});  // half a metre beside the arrow's path
    for (const float scale : {1.0f, 3.0f}) {
        m_Order.Scale = scale;
        Emit(Describe(Arrow));
        m_World.Frames(10);
        EXPECT_EQ(aside.Suffered.size(), scale > 1 ? 1u : 0u);
    }
}

TEST_F(BulletModesTest, ByTimeTheBulletHurtsEachTargetOnce) {
    TestFighter &near = Stand({0, 0, 1}), &far = Stand({0, 0, 6});
    BulletDescriptor& wave = Describe(R"({
        "Mode": {"kind": "BulletMode_ByTime", "Duration": 0.09, "Damage": 1},
        "Movement": {"kind": "BulletMovement_GoStraight", "Speed": 25},
        "Trigger": {"kind": "BulletTrigger_Box", "Size": [1, 1, 2]}})");
    const Engine::Lease<Bullet> bullet = Emit(wave);
    m_World.Frames(5);
    EXPECT_TRUE(bullet);
    m_World.Frame();
    EXPECT_FALSE(bullet);
    EXPECT_THAT(Suffered(near), ElementsAre(1));
    EXPECT_THAT(Suffered(far), IsEmpty());

    Author(*wave.Mode, R"({"Duration": 0})");
    Emit(wave);
    m_World.Frames(2);
    EXPECT_THAT(Suffered(near), ElementsAre(1));
}

TEST_F(BulletModesTest, AChainJumpsFromEachTargetToANewOne) {
    TestFighter &ahead = Stand({0, 0, 2}), &right = Stand({2, 0.5f, 2}), &back = Stand({2, 0, 0}),
                &far = Stand({9, 0, 0});
    const Engine::Lease<Bullet> chain = Emit(Describe(R"({
        "Mode": {"kind": "BulletMode_Chain", "LifeTime": 0.13, "JumpCount": 3, "JumpRadius": 2.6, "Damage": 1},
        "Movement": {"kind": "BulletMovement_GoStraight", "Speed": 12.5},
        "Trigger": {"kind": "BulletTrigger_Sphere", "Radius": 0.5}})"));
    m_World.Frames(40);
    EXPECT_FALSE(chain);  // the bullet has made its three jumps
    for (const TestFighter* each : {&ahead, &right, &back}) EXPECT_THAT(Suffered(*each), ElementsAre(1));
    EXPECT_THAT(Suffered(far), IsEmpty());
}

TEST_F(BulletModesTest, AtIntervalsTheBulletHurtsTheSameTargetsAgain) {
    TestFighter& inside = Stand({0, 0, 1});
    BulletDescriptor& slag = Describe(R"({
        "Mode": {"kind": "BulletMode_Interval", "Duration": 0.5, "TriggerInterval": 0.2, "Damage": "$Damage",
                 "DamageAdditionToSameTarget": 5},
        "Movement": {"kind": "BulletMovement_Stay"}, "Trigger": {"kind": "BulletTrigger_Sphere", "Radius": 1}})");
    const Engine::Lease<Bullet> bullet = Emit(slag);
    EXPECT_THAT(Suffered(inside), ElementsAre(10));
    m_World.Frames(30);
    EXPECT_THAT(Suffered(inside), ElementsAre(10, 15, 20));
    EXPECT_FALSE(bullet);

    Author(*slag.Mode, R"({"TriggerInterval": 0})");
    Emit(slag);
    m_World.Frames(30);
    EXPECT_THAT(Suffered(inside), ElementsAre(10, 15, 20, 10));
}

TEST_F(BulletModesTest, AWallEndsABulletBeforeWhatIsBehindIt) {
    Stand({0, 0, 2}, LayerDefine::Pillar());
    TestFighter& behind = Stand({0, 0, 3});
    BulletDescriptor& arrow = Describe(Arrow);
    const Engine::Lease<Bullet> bullet = Emit(arrow);
    m_World.Frames(3);
    EXPECT_FALSE(bullet);
    EXPECT_THAT(Suffered(behind), IsEmpty());

    arrow.WillDestroyWhenHitWall = false;
    Emit(arrow);
    m_World.Frames(5);
    EXPECT_THAT(Suffered(behind), ElementsAre(20));
}

// The hit ends the bullet, and its handler is then reused for the reflected bullet.
TEST_F(BulletModesTest, ABulletThatEndsInItsOwnHitTouchesNothingMore) {
    std::vector<IDamageTaker*> heard;
    m_Order.OnHit = Engine::BindClosure(*this, [&](IDamageTaker& taker) { heard.push_back(&taker); });
    BulletDescriptor& arrow = Describe(Arrow);
    Author(*arrow.Mode, R"({"HitCount": 2})");
    TestFighter &mirror = Stand({0, 0, 2}), &behind = Stand({0, 0, 2.4f}), &shooter = Stand({0, 0, -2});
    Engine::Lease<Bullet> back;
    mirror.Answer = [&](DamageResult& result) {
        dynamic_cast<Bullet&>(*result.DamageCreator).DestroySelf(false);
        back = Emit(arrow, {0, 0, 0}, Engine::AngleAxis(180, {0, 1, 0}));
    };
    const Engine::Lease<Bullet> bullet = Emit(arrow);
    m_World.Frames(3);
    EXPECT_FALSE(bullet);
    EXPECT_THAT(heard, ElementsAre(&mirror, &shooter));
    EXPECT_THAT(Suffered(behind), IsEmpty());
    EXPECT_TRUE(back);  // the reflected bullet has one of its two hits left
}

TEST_F(BulletModesTest, TheAbilityOfABulletIsPinnedUntilTheLastHitIsReported) {
    TestAbility ability;
    int pins = 0;
    m_Order.Creator = &ability;
    m_Order.OnHit = Engine::BindClosure(*this, [&](IDamageTaker&) { pins = ability.Pins; });
    Stand({0, 0, 2}).Answer = [](DamageResult& result) {
        dynamic_cast<Bullet&>(*result.DamageCreator).DestroySelf(false);
    };
    Emit(Describe(Arrow));
    m_Order.Creator = nullptr;
    m_World.Frames(3);
    EXPECT_GT(pins, 0);
    EXPECT_EQ(ability.Pins, 0);
}

TEST_F(BulletModesTest, ABulletMayEndWithTheHitOfItsActivation) {
    BulletDescriptor& burst = Describe(R"({
        "Mode": {"kind": "BulletMode_Interval", "Duration": 1, "TriggerInterval": 0.1, "Damage": 1},
        "Movement": {"kind": "BulletMovement_Stay"}, "Trigger": {"kind": "BulletTrigger_Sphere", "Radius": 1}})");
    TestFighter &mirror = Stand({0, 0, 1}), &other = Stand({0, 0, -1});
    mirror.Answer = [&](DamageResult& result) { dynamic_cast<Bullet&>(*result.DamageCreator).DestroySelf(false); };
    EXPECT_EQ(Emit(burst), nullptr);  // a bullet that has ended isn't returned

    burst.ActiveDelay = 0.05f;
    const Engine::Lease<Bullet> late = Emit(burst);
    EXPECT_TRUE(late);
    m_World.Frames(20);
    EXPECT_FALSE(late);
    EXPECT_THAT(Suffered(mirror), ElementsAre(1, 1));
    EXPECT_THAT(Suffered(other), IsEmpty());
}

TEST_F(BulletModesTest, BulletsWithoutTheirAssetOrMakerHarmNobody) {
    TestFighter& target = Stand({0, 0, 3});
    const Engine::Lease<Bullet> bullet = Emit(Describe(Arrow));
    m_Descriptors.clear();
    m_World.Frame();
    EXPECT_FALSE(bullet);

    const BulletDescriptor& arrow = Describe(Arrow);
    m_Order.Descriptor = &arrow;
    auto maker = std::make_unique<TestMaker>();
    SystemController::BulletSystem->EmitBullet(*maker, {}, {}, m_Order);
    maker.reset();
    m_World.Frames(10);
    EXPECT_THAT(Suffered(target), IsEmpty());
}

}  // namespace
}  // namespace Ashvane
