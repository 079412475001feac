#include "combat/area/DamageDetector.h"

#include <gmock/gmock.h>

#include "combat/FightSystems.h"
#include "combat/area/DamageDetectorHandler.h"
#include "combat/area/DamageDetectorPreviewer.h"
#include "combat/damage/DamageTaker.h"
#include "combat/damage/Fighters.h"
#include "core/helpers/LayerDefine.h"
#include "core/pools/ObjectPool.h"
#include "core/systems/SystemController.h"
#include "effects/VFXInstance.h"
#include "effects/VFXSystem.h"
#include "support/Authored.h"
#include "support/SmallContent.h"

namespace Ashvane {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

using Engine::Vector3;

struct Effects : Engine::SmallContent {
    Effects() { Add("Ring", "template", R"({"components": [{"kind": "VFXInstance"}]})"); }
};

// A hero at the origin who faces +z, and targets on the monsters' layer.
class DamageDetectorTest : private Effects, public testing::Test, public Engine::Tracked {
protected:
    DamageDetectorTest() {
        m_Hero.OnLayer = LayerDefine::Player().Index;
        const VariableDefine damage{.Name = "Damage", .GUID = "Damage", .Value = 10};
        m_Variables.Initialize({&damage, 1});
    }
    TestTaker& Stand(Vector3 position) {
        Engine::SceneObject& object = Engine::CreateObject("Monster");
        object.Layer = LayerDefine::Monster().Index;
        object.GetTransform().SetPosition(position);
        auto& taker = object.Add<TestTaker>();
        object.Add<DamageTaker>();
        m_World.Frame(0.001f);
        return taker;
    }
    DamageDetectorHandler& Strike(const DamageDetector& detector) {
        return DamageSystem::ActiveDamageDetector({.Ability = &m_Ability,
                                                   .DamageMaker = &m_Hero,
                                                   .TargetFilter = TargetFilter::PlayerTarget,
                                                   .Transform = &m_Caster,
                                                   .Variables = &m_Variables},
                                                  detector, m_OnMadeDamage);
    }

    FightWorld m_World{Effects::Path()};
    TestMaker m_Hero;
    TestAbility m_Ability;
    VariableContainer& m_Variables = ObjectPool<VariableContainer>::Get();
    Engine::Transform& m_Caster = Engine::CreateObject("Caster").GetTransform();
    std::unique_ptr<DamageDetector> m_Shape =
        Authored<DamageDetector>(R"({"kind": "DamageDetector_Circle", "Radius": 2, "Duration": 0.1, "Damage": "$Damage",
            "DamagePower": 3})");
    DamageDetector& m_Circle = *m_Shape;
    DamageSystem::OnMadeDamage m_OnMadeDamage;
    DamageDetectorHandler* m_Handler = nullptr;
};

TEST_F(DamageDetectorTest, EachTargetInsideIsHitOnceHoweverLateItEnters) {
    TestTaker &near = Stand({1, 0, 0}), &late = Stand({0, 0, 5}), &other = Stand({-1, 0, 0});
    late.Open = false;
    Strike(m_Circle);
    m_World.Frames(2);
    late.GetTransform().SetPosition({0, 0, 1});
    m_World.Frames(10);
    ASSERT_EQ(near.Suffered.size(), 1u);
    EXPECT_EQ(near.Suffered[0].Damage, 15);  // the test's targets halve their damage
    EXPECT_TRUE(near.Suffered[0].TriggerComboKill) << "as its ability says";
    EXPECT_EQ(late.Asked, 1);
    // A target that refuses the damage counts as hit, too.
    EXPECT_THAT(m_Ability.Reached, ElementsAre(&other, &near, &late));

    Strike(m_Circle);
    m_World.Frames(2);
    EXPECT_EQ(near.Suffered.size(), 2u);
}

TEST_F(DamageDetectorTest, ShapesTurnAndGrowWithTheirCaster) {
    const auto circle = Authored<DamageDetector>(R"({"kind": "DamageDetector_Circle", "PositionOffset": [0, 3],
        "Radius": {"Start": 1, "End": 2, "Curve": [[0, 0, 1, 1], [1, 1, 1, 1]]}})");
    const auto sweep = Authored<DamageDetector>(R"({"kind": "DamageDetector_Sector",
        "AngleRange": {"Start": -90, "End": 90, "Curve": [[0, 0, 1, 1], [1, 1, 1, 1]]}, "MaxDistance": 4})");
    const auto front = Authored<DamageDetector>(
        R"({"kind": "DamageDetector_SectorFixAngle", "Angle": 90, "MinDistance": 2, "MaxDistance": 5})");
    const auto lane =
        Authored<DamageDetector>(R"({"kind": "DamageDetector_Square", "PositionOffset": [0, 3], "Size": [2, 6]})");
    // The caster stands at (10, 10) and faces +x. `Body` is a point relative to the caster: to the right, ahead.
    const struct {
        const DamageDetector& Shape;
        float Time, Scale;
        Engine::Vector2 Body;
        bool Inside;
    } cases[] = {
        {*circle, 0, 1, {0, 3.9f}, true},  {*circle, 0, 1, {0, 4.1f}, false}, {*circle, 1, 1, {0, 4.9f}, true},
        {*circle, 0, 2, {1.9f, 3}, true},  {*circle, 0, 2, {0, 5.1f}, false},  // the scale doesn't change the offset
        {*sweep, 0.5f, 1, {-2, 1}, true},  {*sweep, 0.5f, 1, {2, 1}, false},  {*sweep, 1, 1, {2, 1}, true},
        {*front, 0, 1, {0, 3}, true},      {*front, 0, 1, {0, 1.9f}, false},  {*front, 0, 1, {3, 1}, false},
        {*lane, 0, 1, {0.9f, 5.9f}, true}, {*lane, 0, 1, {1.1f, 3}, false},   {*lane, 0, 1, {0, 6.1f}, false},
    };
    m_Caster.SetPose({10, 7, 10}, Engine::AngleAxis(90, {0, 1, 0}));
    for (const auto& [shape, time, scale, body, inside] : cases) {
        const CheckBoxUtility::Circle taker{{10 + body.y, 10 - body.x}, 1e-4f};
        EXPECT_EQ(shape.Detect(m_Caster, time, scale, taker), inside) << body.x << ", " << body.y;
    }
}

TEST_F(DamageDetectorTest, AnAreaHitLastsForItsDurationOrUntilItIsStopped) {
    m_Circle.Duration = 0;
    const Engine::Lease<DamageDetectorHandler> moment = &Strike(m_Circle);
    TestTaker& near = Stand({1, 0, 0});
    m_World.Frame();
    EXPECT_FALSE(moment);
    EXPECT_EQ(near.Suffered.size(), 1u);

    m_Circle.Duration = -1;
    const Engine::Lease<DamageDetectorHandler> endless = &Strike(m_Circle);
    int ends = 0;
    endless->EndEvent += Engine::BindClosure(*this, [&] { ends++; });
    m_World.Run(5);
    ASSERT_TRUE(endless);
    EXPECT_TRUE(endless->IsInDetector(2.4f, 0, 0.5f));
    endless->DeActive();
    EXPECT_FALSE(endless);
    EXPECT_EQ(ends, 1);
}

TEST_F(DamageDetectorTest, AnAreaHitThatAListenerStopsReachesNoMoreTargets) {
    TestTaker &first = Stand({1, 0, 0}), &second = Stand({-1, 0, 0});
    Engine::Lease<DamageDetectorHandler> hit;
    m_OnMadeDamage = Engine::BindClosure(*this, [&](const DamageResult&) {
        hit->DeActive();
        m_OnMadeDamage = {};
        EXPECT_EQ(&Strike(m_Circle), m_Handler);  // the handler is reused at once
    });
    m_Handler = &Strike(m_Circle);
    hit = m_Handler;
    m_World.Frame();
    EXPECT_THAT(m_Ability.Reached, ElementsAre(&second));
    EXPECT_THAT(first.Suffered, IsEmpty());
    m_World.Frame();
    EXPECT_THAT(m_Ability.Reached, ElementsAre(&second, &second, &first));
}

TEST_F(DamageDetectorTest, AnAreaHitPinsItsAbilityUntilItEnds) {
    m_Circle.Duration = -1;
    DamageDetectorHandler& areaHit = Strike(m_Circle);
    EXPECT_EQ(m_Ability.Pins, 1);
    areaHit.DeActive();
    EXPECT_EQ(m_Ability.Pins, 0);
}

TEST_F(DamageDetectorTest, ALateEffectDoesntJoinTheNextAreaHit) {
    m_Circle.VFX = "Ring";
    m_Circle.IsVFXFollow = m_Circle.IsVFXEndWithMe = true;
    m_World.HoldLoads("Ring");
    DamageDetectorHandler& first = Strike(m_Circle);
    first.DeActive();
    EXPECT_EQ(&Strike(m_Circle), &first);
    m_World.ReleaseLoads("Ring");
    m_World.Frames(2);
    const Engine::Transform& pool = *SystemController::VFXSystem->Empty().GetTransform().Parent();
    EXPECT_EQ(pool.Object().Below<VFXInstance>().size(), 1u);
    m_Caster.SetPosition({0, 0, 4});
    m_World.Frame();
    EXPECT_EQ(pool.Object().Below<VFXInstance>().at(0)->GetTransform().Position(), (Vector3{0, 0, 4}));
    m_World.Frames(10);
    EXPECT_THAT(pool.Object().Below<VFXInstance>(), IsEmpty());
}

TEST_F(DamageDetectorTest, TheEffectFollowsTheCasterForItsFollowTime) {
    m_Circle.Duration = 9;
    m_Circle.VFX = "Ring";
    m_Circle.IsVFXFollow = true;
    m_Circle.VFXFollowTime = 0.1f;
    Strike(m_Circle);
    m_World.Frames(3);
    const Engine::Transform& pool = *SystemController::VFXSystem->Empty().GetTransform().Parent();
    const Engine::Transform& ring = pool.Object().Below<VFXInstance>().at(0)->GetTransform();
    m_Caster.SetPosition({0, 0, 4});
    m_World.Frame();
    EXPECT_EQ(ring.Position(), (Vector3{0, 0, 4}));
    m_World.Run(0.2f);
    m_Caster.SetPosition({0, 0, 8});
    m_World.Frame();
    EXPECT_EQ(ring.Position(), (Vector3{0, 0, 4}));
}

TEST_F(DamageDetectorTest, AnAreaHitEndsWithItsAssetAndEndsItsEffect) {
    m_Circle.Duration = 9;
    m_Circle.VFX = "Ring";
    m_Circle.IsVFXEndWithMe = true;
    const Engine::Lease<DamageDetectorHandler> areaHit = &Strike(m_Circle);
    m_World.Frames(3);
    const Engine::Transform& pool = *SystemController::VFXSystem->Empty().GetTransform().Parent();
    EXPECT_EQ(pool.Object().Below<VFXInstance>().size(), 1u);
    m_Shape.reset();
    m_World.Frame();
    EXPECT_FALSE(areaHit);
    EXPECT_THAT(pool.Object().Below<VFXInstance>(), IsEmpty());
}

TEST_F(DamageDetectorTest, APreviewLiesOnTheGroundWhereItWouldHurt) {
    m_Caster.SetPose({5, 0, 3}, Engine::AngleAxis(90, {0, 1, 0}));
    const auto lane =
        Authored<DamageDetector>(R"({"kind": "DamageDetector_Square", "PositionOffset": [0, 4], "Size": [1, 6]})");
    DamageDetectorPreviewer::Agent drawn = DamageDetectorPreviewer::Draw(lane->GetChecker(m_Caster, 0, 1));
    EXPECT_FALSE(drawn.img1->ActiveAndEnabled());
    DamageDetectorPreviewer::Enable(true);
    EXPECT_TRUE(drawn.img1->ActiveAndEnabled());
    const Engine::Transform& place = drawn.img1->GetTransform();
    EXPECT_EQ(place.Position(), (Vector3{9, 0.1f, 3}));
    EXPECT_EQ(place.ToWorld({0.5f, 3, 0}), (Vector3{12, 0.1f, 2.5f}));  // the far right corner
    drawn.Release();
    EXPECT_FALSE(place.Object().Active());
}

TEST_F(DamageDetectorTest, AnAreaHitWithoutMakerOrCasterHurtsNobody) {
    m_Circle.Duration = -1;
    auto maker = std::make_unique<TestMaker>();
    DamageDetectorOrder order{.Ability = &m_Ability,
                              .DamageMaker = maker.get(),
                              .TargetFilter = TargetFilter::PlayerTarget,
                              .Transform = &m_Caster,
                              .Variables = &m_Variables};
    DamageSystem::ActiveDamageDetector(order, m_Circle);
    maker.reset();
    Strike(m_Circle);
    Engine::DestroyNow(m_Caster.Object());
    TestTaker& near = Stand({0, 0, 0});
    m_World.Frames(3);
    EXPECT_THAT(near.Suffered, IsEmpty());
}

}  // namespace
}  // namespace Ashvane
