#include "cameras/CameraSystem.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

#include "core/systems/SystemController.h"
#include "engine/cameras/CameraBrain.h"
#include "engine/cameras/ImpulseSource.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Camera.h"
#include "support/GameWorld.h"

namespace Ashvane {
namespace {

using Engine::Vector3;
using Type = CameraSystem::CameraOffsetType;

class CameraSystemTest : public testing::Test {
protected:
    CameraSystemTest() {
        m_Parent.Add<Engine::ImpulseSource>();
        AddCamera("PlayerCamera").Add<Engine::CameraBrain>();
        Engine::SceneObject& view = AddCamera("MainVirtualCamera");
        view.GetTransform().SetForward({0, -1, 0});
        m_View = &view.Add<Engine::VirtualCamera>();
        m_Offset = &view.Add<Engine::CameraOffset>();
        view.Add<Engine::CameraConfiner>();
        SystemController::ScheduleAllSystem();
        m_World.Frames(3);
    }
    Engine::SceneObject& AddCamera(const char* name) {
        Engine::SceneObject& camera = Engine::CreateObject(name);
        camera.GetTransform().SetParent(&m_Parent.GetTransform());
        camera.Add<Engine::Camera>();
        return camera;
    }

    GameWorld m_World{{}, {AddCoreKinds, AddCoreSystems, &SystemController::Add<CameraSystem>}};
    Engine::SceneObject& m_Parent = Engine::CreateObject("CameraParent");
    CameraSystem& m_Cameras = *SystemController::CameraSystem;
    Engine::VirtualCamera* m_View = nullptr;
    Engine::CameraOffset* m_Offset = nullptr;
};

TEST_F(CameraSystemTest, APushMovesTheViewAlongItsCurveAndOneAtATime) {
    const Vector3& offset = m_Offset->Offset;
    const Engine::Curve curve = Engine::Curve::Constant(0, 0.1f, 2);
    const Engine::Quaternion east = Engine::AngleAxis(90, {0, 1, 0});
    const struct {
        Type Way;
        Vector3 Push;
    } cases[] = {{Type::NorthToSouth, {2, 0, 0}}, {Type::EastToWest, {0, 0, -2}}, {Type::Distance, {0, 0, 2}}};
    for (const auto& [way, push] : cases) {
        m_Cameras.SetCameraDistance(curve, east, way);
        m_World.Frames(2);
        EXPECT_EQ(offset, push) << int(way);
        m_Cameras.SetCameraDistance(curve, {}, Type::Distance);  // not while another one runs
        m_World.Frames(2);
        EXPECT_EQ(offset, push) << int(way);
        m_World.Frames(6);
        EXPECT_EQ(offset, Vector3()) << int(way);
    }
}

TEST_F(CameraSystemTest, TheViewFollowsItsTargetWithinTheRoom) {
    Engine::SceneObject& hero = Engine::CreateObject("Hero");
    const auto view = [&] { return m_View->GetTransform().Position(); };
    m_Cameras.SetTargetAndFollow(hero.GetTransform());
    hero.GetTransform().SetPosition({10, 0, 0});
    m_World.Run(2);
    EXPECT_NEAR(view().x, 10, 0.01f);

    m_Cameras.SetFollowActive(false);
    hero.GetTransform().SetPosition({30, 0, 0});
    m_World.Run(2);
    EXPECT_NEAR(view().x, 10, 0.01f);

    auto& area = Engine::CreateObject("@CameraReachableArea").Add<Engine::BoxCollider>();
    area.Size = {40, 40, 40};
    m_Cameras.SetConfiner(&area);
    m_Cameras.SetFollowActive(true);
    m_World.Run(2);
    EXPECT_NEAR(view().x, 20, 0.01f);
}

TEST_F(CameraSystemTest, AShakeSwingsTheViewForItsTime) {
    const auto widest = [&](float seconds) {
        float swing = 0;
        for (float time = 0; time < seconds; time += 0.02f) {
            m_World.Frame();
            swing = std::max(swing, std::abs(m_Cameras.GetPlayerCamera()->GetTransform().Position().y));
        }
        return swing;
    };
    m_Cameras.Shake({0, 1, 0}, 0.5f, 1, 0.3f);
    EXPECT_GT(widest(0.3f), 0.3f);
    m_World.Run(2);
    EXPECT_LT(widest(0.2f), 0.001f);
}

}  // namespace
}  // namespace Ashvane
