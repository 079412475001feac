#pragma once

#include <memory>

#include "cameras/CameraOffsetType.h"
#include "core/Fwd.h"
#include "core/systems/SystemBase.h"
#include "engine/base/Curve.h"
#include "engine/base/Maths.h"
#include "engine/base/Ref.h"
#include "engine/cameras/Fwd.h"
#include "engine/physics/Fwd.h"
#include "engine/render/Fwd.h"
#include "engine/scene/Fwd.h"

namespace Ashvane {

// Owns the game's cameras: they follow the hero, are pushed and shake.
class CameraSystem : public SystemBase {
public:
    using CameraOffsetType = Ashvane::CameraOffsetType;

    Engine::Camera* GetPlayerCamera() const { return m_PlayerCamera.Get(); }  // nullptr in a scene without cameras
    Engine::Camera* UICamera() const { return m_UICamera.Get(); }
    Engine::Camera* ShowRoleCamera() const { return m_ShowRoleCamera.Get(); }  // shows the hero's figure in the profile
    Engine::CameraBrain* GetCameraBrain() const { return m_CameraBrain.Get(); }
    Engine::VirtualCamera* GetPlayerVirtualCamera() const { return m_PlayerVirtualCamera.Get(); }
    Engine::VolumeSettings* VolumeSettings() const { return m_VolumeSettings.Get(); }

    Engine::Vector2 TransWorldSpaceToScreen(Engine::Vector3 position) const;  // pixels

    void SetTargetAndFollow(Engine::Transform& target);
    void SetFollowActive(bool active);  // false: the view stays where it is, true: it follows its target again
    // Limits where the camera can be; nullptr removes the limit.
    void SetConfiner(Engine::Collider* cameraReachableArea);

    // Pushes the view along the curve: world units over seconds. Ignored while another push runs.
    void SetCameraDistance(const Engine::Curve& curve, Engine::Quaternion rotation, CameraOffsetType type);
    void Shake(Engine::Vector3 shakeAxis, float amplitude, float frequency, float time);  // `time` at full strength

protected:
    void Start() override;

private:
    Engine::Vector3 OffsetDirection(Engine::Quaternion rotation, CameraOffsetType type) const;

    Engine::Ref<Engine::Camera> m_PlayerCamera, m_UICamera, m_ShowRoleCamera;
    Engine::Ref<Engine::CameraBrain> m_CameraBrain;
    Engine::Ref<Engine::VirtualCamera> m_PlayerVirtualCamera;
    Engine::Ref<Engine::CameraOffset> m_CameraOffset;
    Engine::Ref<Engine::CameraConfiner> m_CameraConfiner;
    Engine::Ref<Engine::VolumeSettings> m_VolumeSettings;
    Engine::Ref<Engine::ImpulseSource> m_ImpulseSource;
    Engine::Ref<Engine::Transform> m_FollowTrans;  // the last target, kept while the camera doesn't follow it
    std::shared_ptr<Task> m_ShakeTask;
};

}  // namespace Ashvane
