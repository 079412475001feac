#include "combat/DamageSystem.h"

#include <gtest/gtest.h>

#include <cmath>

#include "combat/FightSystems.h"
#include "combat/damage/Fighters.h"
#include "core/systems/SystemController.h"
#include "effects/VFXInstance.h"
#include "support/SmallContent.h"

namespace Ashvane {
namespace {

using Engine::Vector3;

struct Content : Engine::SmallContent {
    Content() {
        Add("Spark", "template", R"({"components": [{"kind": "VFXInstance", "LifeTime": 1}]})");
        Add("Dust", "template", R"({"components": [{"kind": "VFXInstance", "LifeTime": 1}]})");
        Add("DamageSettings", "DamageSettings", R"({
            "m_DamageImpactDefaultVFX": "Spark",
            "m_DamageImpactVFXScales": [{"Body": "Thin", "Scale": 3}, {"Body": "Thin", "Scale": 2}],
            "m_DamageImpactSettings": [
                {"DamageMaterial": "Steel", "TakerMaterial": "Metal", "VFX": "Dust", "VFXFollow": true}]})");
    }
};

class DamageSystemTest : public testing::Test, public Engine::Tracked {
public:
    void Hear(const DamageResult& result) { m_Maker.Log.push_back("heard " + std::to_string(int(result.Damage))); }

protected:
    bool Strike(const DamageInfo& info) {
        return DamageSystem::ApplyDamage(m_Maker, m_Taker, info, Engine::Bind<&DamageSystemTest::Hear>(*this));
    }
    VFXInstance* Effect(const char* name) {  // the active effect of that name
        for (VFXInstance* effect : Engine::FindRoot("VFX_POOL")->Below<VFXInstance>()) {
            if (effect->Object().Name == name) return effect;
        }
        return nullptr;
    }

    Content m_Content;
    FightWorld m_World{m_Content.Path()};
    TestMaker m_Maker;
    TestTaker& m_Taker = Engine::CreateObject("Taker").Add<TestTaker>();
};

TEST_F(DamageSystemTest, MakerAndCallerHearTheDamageBeforeTheTakerSuffersIt) {
    DamageInfo info{{.DamageType = DamageType::Trap, .RetreatSpeed = 3}};
    info.Damage = 10;
    EXPECT_TRUE(Strike(info));
    EXPECT_EQ(m_Maker.Log, (std::vector<std::string>{"made 10", "heard 10"}));
    ASSERT_EQ(m_Taker.Suffered.size(), 1u);
    const DamageResult& result = m_Taker.Suffered[0];
    EXPECT_EQ(result.Damage, 5);
    EXPECT_EQ(result.DamageType, DamageType::Trap);
    EXPECT_EQ(result.RetreatSpeed, 3);
    EXPECT_EQ(result.DamageMaker, &m_Maker);
}

TEST_F(DamageSystemTest, ARefusedHitHasNoEffectAnywhere) {
    for (const float damage : {0.0f, -3.0f, NAN}) EXPECT_FALSE(Strike({.Damage = damage}));
    m_Maker.Able = false;
    EXPECT_FALSE(Strike({.Damage = 1}));
    EXPECT_EQ(m_Taker.Asked, 0);
    m_Maker.Able = true;
    m_Taker.Open = false;
    EXPECT_FALSE(Strike({.Damage = 1}));
    EXPECT_EQ(m_Taker.Asked, 1);
    EXPECT_TRUE(m_Taker.Suffered.empty());
    EXPECT_TRUE(m_Maker.Log.empty());
}

TEST_F(DamageSystemTest, ATargetKilledByAListenerOfTheHitTakesNoDamage) {
    const auto strike = [&](auto before) {
        const auto heard = Engine::BindClosure(m_Maker, [&](const DamageResult&) { before(); });
        return DamageSystem::ApplyDamage(m_Maker, m_Taker, {.Damage = 1}, heard);
    };
    EXPECT_TRUE(strike([&] { m_Taker.Open = false; }));
    EXPECT_TRUE(m_Taker.Suffered.empty());
    m_Taker.Open = true;
    EXPECT_TRUE(strike([&] { Engine::DestroyNow(m_Taker.Object()); }));
}

TEST_F(DamageSystemTest, TheImpactDependsOnBothMaterials) {
    SystemController::ScheduleAllSystem();
    EXPECT_TRUE(Strike({.Damage = 1}));  // the hit counts, although the settings with the effects aren't loaded yet
    m_World.Frames(10);
    ASSERT_NE(SystemController::DamageSystem->Settings(), nullptr);
    EXPECT_EQ(Effect("Spark"), nullptr);

    m_Taker.GetTransform().SetPosition({1, 0, 0});
    Strike({.Damage = 1, .SourcePosition = {1, 1, 5}});
    Strike({.DamageMaterial = DamageMaterial::Steel, .Damage = 1, .SourcePosition = {1, 1, 5}});
    m_Taker.GetTransform().SetPosition({4, 0, 0});
    m_World.Frames(3);

    const VFXInstance *const spark = Effect("Spark"), *const dust = Effect("Dust");
    ASSERT_TRUE(spark != nullptr && dust != nullptr);
    EXPECT_EQ(spark->GetTransform().Position(), (Vector3{1, 1, 0}));
    EXPECT_EQ(spark->GetTransform().Forward(), (Vector3{0, 0, 1}));  // towards the source of the hit
    EXPECT_EQ(spark->GetTransform().LocalScale(), (Vector3{2, 2, 2}));
    m_Taker.GetTransform().Translate({0, 0, 2});
    m_World.Frame();
    // The effect follows the target from the point of the hit.
    EXPECT_EQ(dust->GetTransform().Position(), (Vector3{1, 1, 2}));
    EXPECT_EQ(dust->GetTransform().Forward(), (Vector3{0, 0, 1}));
}

TEST_F(DamageSystemTest, AHitPushesAwayFromItsSourceOrWhereItsCreatorFaces) {
    m_Taker.GetTransform().SetPosition({0, 0, 4});
    const auto direction = [&](const DamageInfo& info) {
        return DamageResult(m_Maker, m_Taker, info).GetDamageDirection(m_Taker.GetTransform());
    };
    EXPECT_EQ(direction({.SourcePosition = {4, 0, 4}}), (Vector3{-1, 0, 0}));
    EXPECT_EQ(direction({.SourcePosition = {0, 0, 4}}), Vector3());
    EXPECT_EQ(direction({{.RetreatAbsolute = true}}), (Vector3{0, 0, -1}));  // backwards, as seen from the target
    m_Maker.Push = Vector3{0, 0, 1};
    EXPECT_EQ(direction({{.RetreatAbsolute = true}, &m_Maker}), (Vector3{0, 0, 1}));
    const DamageInfo lapsed{{.RetreatAbsolute = true}, &m_Maker};
    m_Maker.EndRun();  // the maker's ability is back in its pool
    EXPECT_EQ(direction(lapsed), (Vector3{0, 0, -1}));
}

}  // namespace
}  // namespace Ashvane
