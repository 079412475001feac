#include "actors/ActorConfiguration.h"

#include <gtest/gtest.h>

#include "actors/Battlefield.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/render/Material.h"

namespace Ashvane {
namespace {

using Engine::Vector3;

class ActorConfigurationTest : public testing::Test {
protected:
    float SpeedLine() const {
        return m_Husk.Materials.at(0)->Value(Engine::NameHash("_Direction")).w;  // the intensity of the speed lines
    }

    Battlefield m_Field;
    MonsterActor& m_Husk = m_Field.AddMonster(Fighters::Husk, {});
    ActorConfiguration m_Configuration;
};

TEST_F(ActorConfigurationTest, TheSpeedLineEndsWithTheDeathAnimation) {
    m_Configuration.DeathSpeedLine = Engine::Curve::Linear(0, 1, 0.11f, 0.45f);
    m_Configuration.PlayDeathSpeedLine(m_Husk, {0, 0, 1});
    m_Husk.ForceDie(false);
    m_Field.World.Frames(2);
    EXPECT_NEAR(SpeedLine(), 0.8f, 0.01f);
    m_Field.World.Frames(7);
    EXPECT_NEAR(SpeedLine(), 0.5f, 0.01f);  // the last value stays
    m_Field.World.Frames(3);
    EXPECT_EQ(SpeedLine(), 0);
}

TEST_F(ActorConfigurationTest, TheSpeedLineEndsWhenItsActorIsDestroyed) {
    m_Configuration.PlayDeathSpeedLine(m_Husk, {0, 0, 1});
    Engine::DestroyNow(m_Husk.Object());
    m_Field.World.Frames(10);  // no error is reported
}

TEST_F(ActorConfigurationTest, WithoutSoundsNoRandomNumberIsUsed) {
    m_Field.World.Draws({0.25});
    m_Configuration.PlayRandomHurtAudio();
    EXPECT_EQ(Engine::Random::Float(0, 1), 0.25f);
}

TEST_F(ActorConfigurationTest, AHitIsSeenOnTheSideOfTheBodyThatThePlayerSees) {
    const SlotPoint& slots = m_Husk.SlotPoint();
    EXPECT_EQ(slots.GetSlotTransform(TransformSlot::Head), &m_Husk.GetTransform());  // the figure has no such slot
    EXPECT_EQ(slots.GetSlotTransform(TransformSlot::Tip), &m_Husk.GetTransform());   // the slot has no transform
    m_Husk.SetPosition({0, 0, 4});
    const Vector3 seen = slots.GetClosestPointToCamera(TransformSlot::Root);  // the camera is 1 m above the ground
    EXPECT_NEAR(seen.z, 3.8f, 0.05f);
    EXPECT_GT(seen.y, 0);
    m_Husk.SetPosition({0, 0, -1});  // the camera is inside the body
    EXPECT_EQ(slots.GetClosestPointToCamera(TransformSlot::Root), m_Husk.Position());
}

}  // namespace
}  // namespace Ashvane
