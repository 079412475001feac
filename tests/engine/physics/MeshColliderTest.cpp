/*
 * Checks that a collider made from a model's node stands where the game shows that node, and that
 * rays, swept shapes, overlaps and a walking character meet it there. The fixture holds one object
 * with a component that shows a model; AddCollider fills in the model and then adds the collider.
 * The tests move the object and ask Physics again, with distances worked out from the ramp's slope
 * of one half.
 */
#include <gtest/gtest.h>

#include <array>

#include "engine/assets/Model.h"
#include "engine/assets/ShowsModel.h"
#include "engine/base/PerWorld.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Objects.h"

using namespace Ashvane::Engine;

namespace {

class Figure : public Component, public ShowsModel {
public:
    const Model* ShownModel() const override { return &Shown; }
    Model Shown;
};

// A ramp as in a model file: 2 wide, 2 long, 1 high at its far end, open below. It is on the left in the file, so on
// the right in the game, and its node is moved up by 1.
Model Ramp() {
    Model model;
    model.Nodes = {{.Name = "Root"}, {.Name = "Ramp", .Parent = 0, .Rest = {.Position = {0, 1, 0}}, .Mesh = 0}};
    model.Meshes = {
        {.Name = "Ramp",
         .Parts = {{.Positions = {{-4, 0, 0}, {-2, 0, 0}, {-2, 1, 2}, {-4, 1, 2}}, .Indices = {0, 2, 1, 0, 3, 2}}}}};
    return model;
}

class MeshBodies : public testing::Test {
protected:
    int Raycast(Vector3 origin, Vector3 direction) { return Physics::Raycast(origin, direction, 50, -1, m_Hits); }

    // Members are built in this order: CreateObject runs in an initialiser below and needs the
    // world, and m_Figure needs m_Object.
    WorldState m_World;
    std::array<Hit, 4> m_Hits;
    SceneObject& m_Object = CreateObject("Ramp");
    Figure& m_Figure = m_Object.Add<Figure>();

    MeshCollider& AddCollider() {
        m_Figure.Shown = Ramp();
        // The object is inactive while the collider is added, so Node is already set when the
        // collider becomes active.
        m_Object.SetActive(false);
        auto& collider = m_Object.Add<MeshCollider>();
        collider.Node = "Ramp";
        m_Object.SetActive(true);
        return collider;
    }
};

TEST_F(MeshBodies, StandWhereTheModelShowsThem) {
    MeshCollider& collider = AddCollider();
    EXPECT_EQ(collider.WorldBounds().Center, (Vector3{3, 1.5f, 1}));
    ASSERT_EQ(Raycast({3, 5, 1}, {0, -1, 0}), 1) << "two triangles, one body";
    // Halfway along, the ramp is 0.5 high, plus 1 for its node: the ray falls from 5 to 1.5.
    EXPECT_NEAR(m_Hits[0].Distance, 3.5f, 1e-5f);
    EXPECT_EQ(m_Hits[0].Normal, Normalize(Vector3{0, 2, -1}));
    EXPECT_EQ(Raycast({3, 0, 1}, {0, 1, 0}), 0) << "from below it isn't there";
    EXPECT_EQ(Raycast({-3, 5, 1}, {0, -1, 0}), 0);

    // The side that was on the right now points to -z.
    m_Object.GetTransform().SetPose({0, 0, 10}, AngleAxis(90, {0, 1, 0}));
    // The turn takes the middle from x 3, z 1 to x 1, z -3, and the move adds 10 to z.
    ASSERT_EQ(Raycast({1, 5, 7}, {0, -1, 0}), 1);
    EXPECT_NEAR(m_Hits[0].Distance, 3.5f, 1e-5f);
    m_Object.GetTransform().SetLocalScale({-1, 2, 1});
    ASSERT_EQ(Raycast({1, 5, 13}, {0, -1, 0}), 1) << "a mirrored size keeps its front outside";
    // Mirrored, the middle comes to z 3 instead of -3, so to 13. Its height doubles from 1.5 to 3,
    // which leaves 2 of the 5.
    EXPECT_NEAR(m_Hits[0].Distance, 2, 1e-5f);
}

TEST_F(MeshBodies, AreMetByBallsBoxesAndCharacters) {
    MeshCollider& collider = AddCollider();
    ASSERT_EQ(Physics::SphereCast({3, 5, 1}, 0.5f, {0, -1, 0}, 50, -1, m_Hits), 1);
    // On a slope of one half, a touching ball's centre is radius * sqrt(1 + 0.25) straight above
    // the surface, here 0.56.
    EXPECT_NEAR(m_Hits[0].Distance, 3.5f - 0.5f * std::sqrt(1.25f), 1e-4f);
    ASSERT_EQ(Physics::BoxCast({3, 5, 1}, {0.1f, 0.5f, 0.5f}, {}, {0, -1, 0}, 50, -1, m_Hits), 1);
    // The box's far lower edge touches first: it is 0.5 below the centre, and the ramp is 0.25
    // higher there.
    EXPECT_NEAR(m_Hits[0].Distance, 3.5f - 0.75f, 1e-4f);
    std::array<Ref<Collider>, 2> found;
    // The centre is 0.5 straight above the ramp, but only 0.5 / sqrt(1.25) = 0.447 away from it,
    // which lies between the two radii.
    EXPECT_EQ(Physics::OverlapSphere({3, 2, 1}, 0.5f, -1, found), 1);
    EXPECT_EQ(Physics::OverlapSphere({3, 2, 1}, 0.4f, -1, found), 0);

    m_Object.GetTransform().SetPosition({-3, -1, 0});  // its lower end is on the ground before the hero
    auto& hero = CreateObject("Hero").Add<CharacterController>();
    hero.GetTransform().SetPosition({0, 0, -1});
    // Twenty moves of 0.1 lead from z -1 to about 1, where the ramp is 0.5 high.
    for (int i = 0; i < 20; i++) hero.Move({0, 0, 0.1f});
    EXPECT_GT(hero.GetTransform().Position().y, 0.5f);
    EXPECT_TRUE(collider.ActiveAndEnabled());
}

}  // namespace
