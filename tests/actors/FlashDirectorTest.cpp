/*
 * Checks the flash that actors show when hit or attacking, by reading intensity and colour from
 * their first material after some frames. Hits use the loaded curves, while a skill brings its own
 * curve.
 */
#include "actors/FlashDirector.h"

#include <gtest/gtest.h>

#include "actors/Battlefield.h"
#include "effects/ShaderDefine.h"
#include "engine/render/Material.h"

namespace Ashvane {
namespace {

class FlashDirectorTest : public testing::Test {
protected:
    static float Intensity(const Actor& actor) { return actor.Materials.at(0)->Number(ShaderDefine::WarningIntensity); }
    static Engine::Color Color(const Actor& actor) { return actor.Materials.at(0)->Tint(ShaderDefine::WarningColor); }

    // Members are initialised in this order, and each of the next two is taken from the one before
    // it.
    Battlefield m_Field;
    MonsterActor& m_Husk = m_Field.AddMonster(Fighters::Husk, {});
    FlashDirector& m_Flash = m_Husk.FlashDirector();
};

TEST_F(FlashDirectorTest, HeroAndMonsterFlashByTheirOwnCurvesAndAgainWithEachHit) {
    PlayerActor& hero = m_Field.AddHero({3, 0, 0});
    m_Flash.Flash(FlashDirector::FlashType::Gethit);
    hero.FlashDirector().Flash(FlashDirector::FlashType::Gethit);
    m_Field.World.Frames(3);
    EXPECT_EQ(Intensity(hero), 0.25f);
    EXPECT_EQ(Intensity(m_Husk), 0.75f);
    // The red channel is 191 of 255, doubled to about 1.5, so it is brighter than a plain colour
    // can be.
    EXPECT_NEAR(Color(m_Husk).r, 191 / 255.0f * 2, 1e-4f);
    m_Field.World.Frames(4);
    // With loads held back, the second flash can appear just because the curves from the first are
    // still there.
    m_Field.World.HoldLoads("FlashCurve");  // the curves are loaded already
    m_Flash.Flash(FlashDirector::FlashType::Gethit);
    m_Field.World.Frames(5);
    // The hero's single flash is over by now, while the husk's was started again and still shows.
    EXPECT_EQ(Intensity(hero), 0);
    EXPECT_EQ(Intensity(m_Husk), 0.75f);
    m_Husk.ForceDie(false);
    m_Husk.Internal_OnRealDead();
    m_Field.World.Frames(10);
    EXPECT_EQ(Intensity(m_Husk), 0.75f);  // the flash stops at its last value
}

TEST_F(FlashDirectorTest, SkillsChooseCurveAndColor) {
    // The given curve is 0.5 for 0.1 s and then over. A flash of the type Attack has the default
    // colour, not that of a hit.
    m_Flash.Flash(Engine::Curve::Constant(0, 0.1f, 0.5f), FlashDirector::FlashType::Attack);
    m_Field.World.Frames(2);
    EXPECT_EQ(Intensity(m_Husk), 0.5f);
    EXPECT_EQ(Color(m_Husk), Engine::Color());
    m_Field.World.Frames(6);
    EXPECT_EQ(Intensity(m_Husk), 0);
}

}  // namespace
}  // namespace Ashvane
