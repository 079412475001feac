#include <gtest/gtest.h>

#include "engine/base/PerWorld.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PhysicsSettings.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Objects.h"

using namespace Ashvane::Engine;

namespace {

class Character : public testing::Test {
protected:
    static Collider& AddBox(Vector3 center, Vector3 size, Quaternion rotation = {}) {
        SceneObject& object = CreateObject("Box");
        object.GetTransform().SetPose(center, rotation);
        auto& box = object.Add<BoxCollider>();
        box.Size = size;
        return box;
    }
    Vector3 Walk(Vector3 way, int steps = 50) {
        for (int i = 0; i < steps; i++) m_Hero.Move(way / static_cast<float>(steps));
        return m_Hero.GetTransform().Position();
    }
    void ExpectAt(Vector3 place, float tolerance = 1e-3f) {
        EXPECT_LT(Distance(m_Hero.GetTransform().Position(), place), tolerance)
            << m_Hero.GetTransform().Position().x << ' ' << m_Hero.GetTransform().Position().y << ' '
            << m_Hero.GetTransform().Position().z;
    }

    WorldState m_World;
    Collider& m_Floor = AddBox({0, -0.5f, 0}, {40, 1, 40});
    CharacterController& m_Hero = CreateObject("Hero").Add<CharacterController>();
};

TEST_F(Character, SlidesAlongWallsAndStopsInCorners) {
    AddBox({3, 1, 0}, {1, 2, 20});
    Walk({5, 0, 2});
    ExpectAt({2, 0, 2});
    AddBox({0, 1, 5}, {20, 2, 1});
    Walk({5, 0, 5});
    ExpectAt({2, 0, 4});
    Walk({-1, 0, 3});
    ExpectAt({1, 0, 4});
    Walk({0, 0, -3}, 1);
    ExpectAt({1, 0, 1});
}

TEST_F(Character, NeverTripsOverTheSeamsOfAFloor) {
    m_Floor.SetEnabled(false);
    for (int tile = 0; tile < 100; tile++) {
        const int row = tile / 10, column = tile % 10;
        AddBox({static_cast<float>(column * 4 - 18), -0.55f, static_cast<float>(row * 4 - 18)}, {4, 1.1f, 4});
    }
    for (const Vector3 way : {Vector3{11, 0, 7}, Vector3{-16.3f, 0, 2}, Vector3{5, -0.5f, -13.1f}}) {
        const Vector3 from = m_Hero.GetTransform().Position();
        Walk(way, 300);
        ExpectAt({from.x + way.x, 0, from.z + way.z});
    }
}

TEST_F(Character, SlidesAlongTurnedWalls) {
    AddBox({3, 1, 0}, {1, 2, 20}, AngleAxis(45, {0, 1, 0}));  // it runs along (1, 0, 1)
    const Vector3 place = Walk({6, 0, 0});
    EXPECT_NEAR(place.x - place.z, 3 - 1.41421f, 1e-3f);  // half a box and a radius away from the wall's centre line
    EXPECT_GT(place.x, 3);
    EXPECT_NEAR(place.y, 0, 1e-4f);
}

TEST_F(Character, ClimbsLowStepsOnly) {
    AddBox({5, 0.1f, 0}, {4, 0.2f, 4});
    Walk({4, 0, 0});
    ExpectAt({4, 0.2f, 0});
    AddBox({8, 0.4f, 0}, {2, 0.8f, 20});
    Walk({4, 0, 0});
    ExpectAt({6.5f, 0.2f, 0}, 2e-3f);
}

TEST_F(Character, WalksUpRampsButNotUpSteepOnes) {
    AddBox({5, 0, 0}, {6, 0.5f, 6}, AngleAxis(20, {0, 0, 1}));
    EXPECT_GT(Walk({7, 0, 0}).y, 0.9f);
    m_Hero.GetTransform().SetPosition({});
    AddBox({0, 0, 5}, {6, 6, 0.5f}, AngleAxis(20, {1, 0, 0}));  // a slope of 70 degrees that leans away
    EXPECT_LT(Walk({0, 0, 8}).y, 0.01f);
    EXPECT_LT(m_Hero.GetTransform().Position().z, 5);
}

TEST_F(Character, IsStoppedOnlyByCollidersOfItsLayersNotByTriggersOrItsOwn) {
    SetLayers({"Default", "Player", "Bullet"});
    m_Hero.Object().Layer = 1;
    SceneObject& shield = CreateObject("Shield");
    shield.GetTransform().SetParent(&m_Hero.GetTransform(), false);
    shield.Add<BoxCollider>().Center = {0.5f, 1, 0};
    Collider& zone = AddBox({2, 1, 0}, {1, 2, 20});
    zone.IsTrigger = true;
    AddBox({4, 1, 0}, {1, 2, 20}).Object().Layer = 2;
    Physics::Use({.Passages = {{.Movers = {LayerMask(1)}, .Through = {LayerMask(2)}}}});
    Walk({6, 0, 0});
    ExpectAt({6, 0, 0});
    Physics::Use({});
    Walk({-6, 0, 0});
    ExpectAt({5, 0, 0});
}

TEST_F(Character, CanLeaveAColliderThatItWasPlacedIn) {
    AddBox({3, 1, 0}, {2, 2, 2});
    m_Hero.GetTransform().SetPosition({1.8f, 0, 0});  // 0.3 m inside the box
    Walk({1, 0, 0});
    ExpectAt({1.8f, 0, 0});
    Walk({-1, 0, 0});
    ExpectAt({0.8f, 0, 0});
    m_Hero.GetTransform().SetPosition({3, 0, 0});
    Walk({0, 0, 4});
    ExpectAt({3, 0, 4});
}

}  // namespace
