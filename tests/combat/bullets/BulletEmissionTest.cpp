#include <gmock/gmock.h>

#include "combat/bullets/BulletRange.h"
#include "combat/bullets/emission/BulletEmitter.h"
#include "combat/bullets/emission/BulletLocator.h"

namespace Ashvane {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

using Engine::Quaternion;
using Engine::Vector3;

class BulletEmissionTest : public BulletRange {
protected:
    BulletEmissionTest() {
        m_Order.Descriptor = &Describe(R"({
            "Mode": {"kind": "BulletMode_ByTime", "Duration": 9}, "Movement": {"kind": "BulletMovement_Stay"},
            "Trigger": {"kind": "BulletTrigger_Sphere", "Radius": 0.1}})");
        SystemController::BulletSystem->OnCreateBullet += Engine::Bind<&BulletEmissionTest::Note>(*this);
    }
    void Note(IDamageMaker&, Bullet& bullet) { m_Made.push_back(&bullet); }
    void Emit(const BulletEmitterConfig& config) {
        const BulletEmitter emitter = config.ToEmitter(m_Creator, *m_Target, m_Variables);
        SystemController::BulletSystem->EmitManyBullets(m_Shooter, *m_Locator, m_Order, emitter);
    }
    // The headings in which the bullets were created, in degrees from +z.
    std::vector<float> Headings() const {
        std::vector<float> headings;
        for (const Bullet* bullet : m_Made) {
            const Vector3 way = bullet->GetTransform().Forward();
            headings.push_back(std::round(std::atan2(way.x, way.z) * Engine::RadiansToDegrees));
        }
        return headings;
    }
    std::vector<float> Places() const {  // the positions along x
        std::vector<float> places;
        for (const Bullet* bullet : m_Made) places.push_back(bullet->Position().x);
        return places;
    }

    Engine::Transform& m_Creator = Engine::CreateObject("Creator").GetTransform();
    Engine::Transform* m_Target = &m_Creator;
    std::unique_ptr<BulletLocator> m_Locator = Authored<BulletLocator>(R"("BulletLocator_AtPoint")");
    std::vector<Bullet*> m_Made;
};

TEST_F(BulletEmissionTest, AFanSpreadsItsBulletsFromSideToSide) {
    const struct {
        float Angle;
        int Count;
        std::vector<float> Headings;
    } cases[] = {{60, 2, {-30, 30}}, {60, 3, {-30, 0, 30}},    {60, 1, {0}},
                 {5, 3, {0}},        {270, 3, {-135, 0, 135}}, {170, 7, {-85, -63, -34, 0, 34, 63, 85}}};
    for (const auto& [angle, count, headings] : cases) {
        m_Made.clear();
        Emit({.EmitScatteringAngle = angle, .EmitScatteringCount = count});
        EXPECT_EQ(Headings(), headings) << angle << ", " << count;
    }
}

TEST_F(BulletEmissionTest, EmissionsComeInTheirTimeAndMayBringMore) {
    Emit({.EmitCount = 2, .EmitDelay = 0.1f, .EmitInterval = 0.1f});
    EXPECT_THAT(m_Made, IsEmpty());
    m_World.Run(0.15f);
    EXPECT_EQ(m_Made.size(), 1u);
    m_World.Run(0.1f);
    EXPECT_EQ(m_Made.size(), 2u);
    m_World.Run(0.3f);
    EXPECT_EQ(m_Made.size(), 2u);

    m_Made.clear();
    m_World.Draws({0.2, 0.9, 0.5});
    Emit({.EmitCount = 3, .EmitMultiplicity = 0.5f});
    EXPECT_EQ(m_Made.size(), 5u);
    m_Made.clear();
    Emit({.EmitCount = 0, .EmitMultiplicity = 1});
    EXPECT_THAT(m_Made, IsEmpty());
}

TEST_F(BulletEmissionTest, RandomlyChosenPointsAreUsedInTheirOrder) {
    BulletEmitterConfig points{.EmitMode = BulletEmitMode::ManyPoint,
                               .EmitManyPointCount = {{1, 0.5f}, {2, 0.5f}},
                               .EmitManyPoints = {{1, 0, 0}, {2, 0, 0}, {3, 0, 0}}};
    m_World.Draws({0.7, 0.8, 0.9, 0.9});  // two points: the draw skips the first, so the other two are used
    Emit(points);
    EXPECT_THAT(Places(), ElementsAre(2, 3));

    m_Made.clear();
    m_World.Draws({0.2, 0.3});  // one point
    Emit(points);
    EXPECT_THAT(Places(), ElementsAre(1));

    m_Made.clear();
    points.EmitManyPointCount = {{9, 1}};
    Emit(points);
    EXPECT_THAT(Places(), ElementsAre(1, 2, 3));

    m_Made.clear();
    points.EmitManyPointCount = {{0, 1}};
    Emit(points);
    EXPECT_THAT(Places(), ElementsAre(0));
}

TEST_F(BulletEmissionTest, BulletsStartAtTheTargetAndAwayFromTheirCreator) {
    Engine::SceneObject& target = Engine::CreateObject("Target");
    m_Target = &target.GetTransform();
    m_Target->SetPosition({4, 0, 0});
    Emit({.FollowEmit = true, .EmitCount = 3, .EmitInterval = 0.1f});
    m_Target->SetPosition({6, 0, 0});
    m_World.Run(0.12f);
    Engine::DestroyNow(target);
    m_World.Run(0.12f);
    EXPECT_THAT(Places(), ElementsAre(4, 6, 4));
    EXPECT_THAT(Headings(), ElementsAre(90, 90, 90));

    m_Made.clear();
    m_Target = &m_Creator;
    Emit({.FollowTarget = true});
    m_Creator.SetPosition({7, 0, 0});
    m_World.Frame();
    EXPECT_THAT(Places(), ElementsAre(7));
}

TEST_F(BulletEmissionTest, AVolleyEndsWithItsMaker) {
    auto maker = std::make_unique<TestMaker>();
    // A locator that outlives the maker, as in a trap.
    auto locator = Authored<BulletLocator>(R"("BulletLocator_AtPoint")");
    const BulletEmitter emitter =
        BulletEmitterConfig{.EmitCount = 3, .EmitInterval = 0.1f}.ToEmitter(m_Creator, m_Creator, m_Variables);
    SystemController::BulletSystem->EmitManyBullets(*maker, *locator, m_Order, emitter);
    maker.reset();
    locator.reset();
    m_World.Run(0.5f);
    EXPECT_EQ(m_Made.size(), 1u);
}

TEST_F(BulletEmissionTest, LocatorsShiftAndTurn) {
    const auto point =
        Authored<BulletLocator>(R"({"kind": "BulletLocator_AtPoint", "Offset": [0, 1, 2], "RandomRotation": 40})");
    const auto circle = Authored<BulletLocator>(R"({"kind": "BulletLocator_RandomInCircle", "CenterOffset": [0, 3]})");
    const auto target = Authored<BulletLocator>(
        R"({"kind": "BulletLocator_RandomInCircleTargetFirst", "Offset": [0, 0, 1], "Radius": 4})");
    Stand({2, 0, 2});
    const Quaternion right = Engine::AngleAxis(90, {0, 1, 0});
    const struct {
        const BulletLocator& Locator;
        Vector3 From, Position;
        float Heading;
        std::vector<double> Draws;
    } cases[] = {
        {*point, {1, 0, 0}, {3, 1, 0}, 110, {0.75}},      // ahead, turned by half of the largest angle
        {*circle, {1, 0, 0}, {4, 0, 0}, 90, {0, 0}},      // its centre lies ahead, too
        {*target, {0, 0, 0}, {3, 0, 2}, 90, {}},          // on the target
        {*target, {50, 0, 0}, {51, 0, 0}, 90, {0.5, 0}},  // without a target there: inside the disc
    };
    for (const auto& [locator, from, position, heading, draws] : cases) {
        m_World.Draws(draws);
        Vector3 place = from;
        Quaternion rotation = right;
        locator.Locate(m_Shooter, TargetFilter::MonsterTarget, place, rotation);
        EXPECT_EQ(place, position) << place.x << ", " << place.y << ", " << place.z;
        EXPECT_NEAR(Engine::ToEuler(rotation).y, heading, 1e-3f);
    }
}

}  // namespace
}  // namespace Ashvane
