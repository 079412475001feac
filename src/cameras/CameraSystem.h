#pragma once

#include <memory>

#include "core/Fwd.h"
#include "core/systems/SystemBase.h"
#include "engine/base/Curve.h"
#include "engine/base/Maths.h"
#include "engine/base/Ref.h"
#include "engine/cameras/Fwd.h"
#include "engine/render/Fwd.h"

namespace Ashvane {

// Holds the cameras and moves them.
class CameraSystem : public SystemBase {
public:
    // Along which line the view is pushed, seen from above; `Distance` is always along +z.
    enum class CameraOffsetType { NorthToSouth, EastToWest, NorthwestToSoutheast, NortheastToSouthwest, Distance };

    Engine::Camera* GetPlayerCamera() const { return m_PlayerCamera.Get(); }  // none in a scene without cameras
    Engine::Camera* UICamera() const { return m_UICamera.Get(); }
    Engine::CameraBrain* GetCameraBrain() const { return m_CameraBrain.Get(); }
    Engine::VirtualCamera* GetPlayerVirtualCamera() const { return m_PlayerVirtualCamera.Get(); }

    // Pushes the view along the curve, in world units over its time, unless that is going on already.
    void SetCameraDistance(const Engine::Curve& curve, Engine::Quaternion rotation, CameraOffsetType type);

protected:
    void Start() override;

private:
    Engine::Vector3 OffsetDirection(Engine::Quaternion rotation, CameraOffsetType type) const;

    Engine::Ref<Engine::Camera> m_PlayerCamera, m_UICamera;
    Engine::Ref<Engine::CameraBrain> m_CameraBrain;
    Engine::Ref<Engine::VirtualCamera> m_PlayerVirtualCamera;
    std::shared_ptr<Task> m_ShakeTask;
};

}  // namespace Ashvane
