#include "cameras/CameraSystem.h"

#include <gtest/gtest.h>

#include "core/systems/SystemController.h"
#include "engine/cameras/VirtualCamera.h"
#include "support/GameWorld.h"

namespace Ashvane {
namespace {

using Engine::Vector3;
using Type = CameraSystem::CameraOffsetType;

TEST(CameraSystemTest, APushMovesTheViewAlongItsCurveAndOneAtATime) {
    GameWorld world({}, {AddCoreKinds, AddCoreSystems, &SystemController::Add<CameraSystem>});
    Engine::SceneObject& parent = Engine::CreateObject("CameraParent");
    Engine::SceneObject& view = Engine::CreateObject("MainVirtualCamera");
    view.GetTransform().SetParent(&parent.GetTransform());
    view.GetTransform().SetForward({0, -1, 0});
    view.Add<Engine::VirtualCamera>();
    const Vector3& offset = view.Add<Engine::CameraOffset>().Offset;
    SystemController::ScheduleAllSystem();
    world.Frames(3);

    CameraSystem& cameras = *SystemController::CameraSystem;
    const Engine::Curve curve = Engine::Curve::Constant(0, 0.1f, 2);
    const Engine::Quaternion east = Engine::AngleAxis(90, {0, 1, 0});
    const struct {
        Type Way;
        Vector3 Push;
    } cases[] = {{Type::NorthToSouth, {2, 0, 0}}, {Type::EastToWest, {0, 0, -2}}, {Type::Distance, {0, 0, 2}}};
    for (const auto& [way, push] : cases) {
        cameras.SetCameraDistance(curve, east, way);
        world.Frames(2);
        EXPECT_EQ(offset, push) << int(way);
        cameras.SetCameraDistance(curve, {}, Type::Distance);  // not while another one runs
        world.Frames(2);
        EXPECT_EQ(offset, push) << int(way);
        world.Frames(6);
        EXPECT_EQ(offset, Vector3()) << int(way);
    }
}

}  // namespace
}  // namespace Ashvane
