/*
 * Checks how an effect or a curve bends the game's time scale and brings it back to 1, with the
 * fixed step scaled along. The four numbers of an effect are the seconds to reach the target, the
 * target, the seconds to hold it and the seconds to return. They count in real time, so slow
 * motion doesn't stretch the effect itself.
 */
#include <gtest/gtest.h>

#include <limits>

#include "core/systems/SystemController.h"
#include "core/time/TimeScaleSystem.h"
#include "engine/loop/Time.h"
#include "support/GameWorld.h"

namespace Ashvane {
namespace {

using Engine::Time::FixedStep;
using Engine::Time::Scale;

class TimeScaleTest : public testing::Test {
protected:
    TimeScaleTest() { m_World.Frame(); }

    GameWorld m_World;
    TimeScaleSystem& m_System = *SystemController::TimeScaleSystem;
};

TEST_F(TimeScaleTest, AnEffectGoesThereHoldsAndComesBackInRealTime) {
    m_System.SetTimeScale(0.5f, 0.1f, 1, 0.5f);
    m_World.Run(0.25f, 0.01f);
    // The way from 1 to 0.1 in 0.5 seconds is 1.8 a second, which gives 0.55 after 0.25 seconds.
    EXPECT_NEAR(Scale(), 1 - 1.8f * 0.25f, 0.04f);
    EXPECT_NEAR(FixedStep(), 0.02f * Scale(), 1e-6f);
    m_World.Run(0.3f, 0.01f);
    EXPECT_EQ(Scale(), 0.1f);
    m_World.Run(0.9f, 0.01f);
    EXPECT_EQ(Scale(), 0.1f);
    m_World.Run(0.4f, 0.01f);
    EXPECT_GT(Scale(), 0.3f);
    m_World.Run(0.4f, 0.01f);
    EXPECT_EQ(Scale(), 1);
    EXPECT_EQ(FixedStep(), 0.02f);
}

TEST_F(TimeScaleTest, OneLongFrameNeverOvershootsTheTarget) {
    m_System.SetTimeScale(0.1f, 0.2f, 0.01f, 0.1f);
    for (int i = 0; i < 8; i++) {
        // A frame of 3 seconds is longer than the whole effect of 0.21 seconds, so a step without
        // a limit would run far past 0.2 or 1.
        m_World.Frame(3);
        EXPECT_GE(Scale(), 0.2f);
        EXPECT_LE(Scale(), 1);
    }
    EXPECT_EQ(Scale(), 1);
}

TEST_F(TimeScaleTest, ANewEffectBeginsWhereTheOldOneHadGot) {
    m_System.SetTimeScale(0, 0.3f, 0.1f, 0.1f);
    m_World.Frames(3);
    // The pace is reckoned from the normal speed, not from the present scale: (1 - 0.8) / 0.5 is
    // 0.4 a second. From 0.3 that leads to 0.5 after half a second.
    m_System.SetTimeScale(0.5f, 0.8f, 10, 1);
    m_World.Run(0.5f);
    EXPECT_NEAR(Scale(), 0.5f, 0.03f) << "the old effect would be at the normal speed by now";
    m_System.SetTimeScale(0.2f, 1, 0, 0.1f);  // an effect that changes to the normal speed
    m_World.Frames(7);
    EXPECT_EQ(Scale(), 1);
    m_System.SetTimeScale(0, std::numeric_limits<float>::quiet_NaN(), 1, 1);
    m_System.SetTimeScale(0, -1, 1, 1);
    m_World.Frames(3);
    EXPECT_EQ(Scale(), 1);
    // Each refused target, the NaN and the -1, leaves one line.
    EXPECT_EQ(m_World.Lines().size(), 2u);
}

TEST_F(TimeScaleTest, ACurveRulesTheScaleFromItsFirstKeyToItsLast) {
    m_System.SetTimeScale(Engine::Curve::Linear(0.5f, 0.2f, 1, 0.6f));
    m_World.Run(0.4f);
    EXPECT_EQ(Scale(), 1);
    m_World.Run(0.36f);
    // At 0.76 seconds the curve stands at 0.2 + 0.4 * 0.26 / 0.5, about 0.41.
    EXPECT_NEAR(Scale(), 0.4f, 0.03f);
    EXPECT_NEAR(FixedStep(), 0.008f, 0.001f);
    m_World.Run(0.4f);
    EXPECT_EQ(Scale(), 1);
    EXPECT_EQ(FixedStep(), 0.02f);
}

TEST_F(TimeScaleTest, ANewCurveEndsTheOldOne) {
    m_System.SetTimeScale(Engine::Curve::Constant(0, 1, 0.2f));
    m_World.Run(0.1f);
    m_System.SetTimeScale(Engine::Curve::Constant(0, 0.2f, 0.6f));
    m_World.Run(0.1f);
    EXPECT_EQ(Scale(), 0.6f);
    m_World.Run(0.3f);
    // The first curve would still hold 0.2 at this time.
    EXPECT_EQ(Scale(), 1);
}

}  // namespace
}  // namespace Ashvane
