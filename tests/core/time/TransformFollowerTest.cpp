/*
 * Checks that one transform keeps to another's pose. Begin places the follower at once and returns
 * a lease on the record that moves it; later frames move it again in the pass that its rate names.
 * The lease turns false when the record ends, be it through another target or through the end of
 * the target's object. The fixture gives the target a turn and a scale, so values that are wrongly
 * left out or wrongly applied show up.
 */
#include "core/time/TransformFollower.h"

#include <gtest/gtest.h>

#include "core/time/MonoManager.h"
#include "support/GameWorld.h"

namespace Ashvane {
namespace {

using Engine::Vector3;
using Follower = TransformFollower;

// Tracked is needed so that MoveTarget can be bound as a callback.
class TransformFollowerTest : public testing::Test, public Engine::Tracked {
public:
    void MoveTarget() { m_Target.Translate({1, 0, 0}); }

protected:
    TransformFollowerTest() {
        m_Target.SetPose({1, 2, 3}, Engine::AngleAxis(90, {0, 1, 0}));
        m_Target.SetLocalScale({2, 2, 2});
    }

    GameWorld m_World;
    Engine::Transform& m_Follower = Engine::CreateObject("Follower").GetTransform();
    Engine::Transform& m_Target = Engine::CreateObject("Target").GetTransform();
};

TEST_F(TransformFollowerTest, AFollowerJumpsToItsTargetAndFollowsInTheSameFrame) {
    MonoManager::Instance().RegisterUpdate(Engine::Bind<&TransformFollowerTest::MoveTarget>(*this));
    TransformFollowerExtension::Follow(&m_Follower, &m_Target,
                                       {.LocalPosition = Vector3{0, 1, 0}, .UpdateRate = Follower::Rate::Update});
    // The offset of 1 is added to the height of 2 as it is. Multiplied by the target's scale it
    // would give 4.
    EXPECT_EQ(m_Follower.Position(), (Vector3{1, 3, 3}));
    EXPECT_EQ(m_Follower.Rotation(), m_Target.Rotation());
    EXPECT_EQ(m_Follower.LocalScale(), (Vector3{2, 2, 2}));
    m_World.Frame();
    // The target moves in this same frame, and the follower is updated after it; otherwise it
    // would lag a frame behind at x = 1.
    EXPECT_EQ(m_Follower.Position(), (Vector3{2, 3, 3}));
}

TEST_F(TransformFollowerTest, ValuesOutsideTheModeAreSetOnceAndThenFree) {
    m_Follower.SetLocalScale({5, 5, 5});
    Follower::Begin(&m_Follower, &m_Target, {.UpdateMode = Follower::Mode::Position});
    // Parts outside the mode don't take the target's values. They are set to no rotation and a
    // scale of 1, although the target is turned by 90 degrees and scaled by 2.
    EXPECT_EQ(m_Follower.Rotation(), Engine::Quaternion());
    EXPECT_EQ(m_Follower.LocalScale(), (Vector3{1, 1, 1}));
    m_Follower.SetLocalScale({3, 3, 3});
    m_Target.SetPosition({7, 7, 7});
    m_World.Frame();
    EXPECT_EQ(m_Follower.Position(), (Vector3{7, 7, 7}));
    EXPECT_EQ(m_Follower.LocalScale(), (Vector3{3, 3, 3}));
}

TEST_F(TransformFollowerTest, AnObjectFollowsOneTargetAtATime) {
    Engine::Transform& other = Engine::CreateObject("Other").GetTransform();
    const Engine::Lease<Follower> first = Follower::Begin(&m_Follower, &m_Target);
    // A mode of None is refused with null and leaves the record that exists untouched, whereas a
    // valid Begin replaces it.
    EXPECT_EQ(Follower::Begin(&m_Follower, &other, {.UpdateMode = Follower::Mode::None}), nullptr);
    EXPECT_TRUE(first);
    EXPECT_EQ(Follower::Begin(&m_Follower, nullptr), nullptr);
    Follower::Begin(&m_Follower, &other);
    EXPECT_FALSE(first);
    other.SetPosition({0, 0, 9});
    m_World.Frame();
    EXPECT_EQ(m_Follower.Position(), (Vector3{0, 0, 9}));
    TransformFollowerExtension::StopFollow(&m_Follower);
    // Stopping a transform that follows nothing is allowed.
    TransformFollowerExtension::StopFollow(&m_Follower);
    other.SetPosition({0, 0, 0});
    m_World.Frame();
    EXPECT_EQ(m_Follower.Position(), (Vector3{0, 0, 9}));
}

TEST_F(TransformFollowerTest, AFollowerStaysWhereItsTargetWasDestroyed) {
    const Engine::Lease<Follower> record = Follower::Begin(&m_Follower, &m_Target);
    Engine::Destroy(m_Target.Object());
    m_World.Frames(2);
    EXPECT_FALSE(record);
    EXPECT_EQ(m_Follower.Position(), (Vector3{1, 2, 3}));
}

TEST_F(TransformFollowerTest, AnotherRateTakesOverAtOnce) {
    Follower& record = *Follower::Begin(&m_Follower, &m_Target);
    // The change must also end the updates at the former rate, or the short frame below would
    // already move the follower.
    record.SetUpdateRate(Follower::Rate::FixedUpdate);
    m_Target.SetPosition({4, 0, 0});
    m_World.Frame(0.001f);  // no fixed step yet
    EXPECT_EQ(m_Follower.Position(), (Vector3{1, 2, 3}));
    // Together with the 0.001 seconds before, this fills one fixed step.
    m_World.Frame(0.02f);
    EXPECT_EQ(m_Follower.Position(), (Vector3{4, 0, 0}));
}

}  // namespace
}  // namespace Ashvane
