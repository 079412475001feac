/*
 * Finds the cameras below the root object `CameraParent` in `Start`, then steers the view through
 * them: whom it follows, where it may go, and how it shakes or is pushed.
 * `TransWorldSpaceToScreen` relies on `Start` having found the player camera.
 */
#include "cameras/CameraSystem.h"

#include "core/time/Task.h"
#include "engine/cameras/CameraBrain.h"
#include "engine/cameras/ImpulseSource.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/loop/Time.h"
#include "engine/physics/Collider.h"
#include "engine/render/Camera.h"
#include "engine/render/VolumeSettings.h"
#include "engine/scene/Objects.h"

namespace Ashvane {

void CameraSystem::Start() {
    if (Engine::SceneObject* const parent = Engine::FindRoot("CameraParent")) {
        // `T` comes from the reference passed in, so one child name can serve for several
        // components. A missing child leaves the reference empty.
        const auto find = [parent]<class T>(Engine::Ref<T>& camera, std::string_view name) {
            Engine::SceneObject* const child = parent->Child(name);
            camera = child != nullptr ? child->Get<T>() : nullptr;
        };
        find(m_PlayerCamera, "PlayerCamera");
        find(m_CameraBrain, "PlayerCamera");
        find(m_UICamera, "UICamera");
        find(m_ShowRoleCamera, "ShowRoleCamera");
        find(m_PlayerVirtualCamera, "MainVirtualCamera");
        find(m_CameraOffset, "MainVirtualCamera");
        find(m_CameraConfiner, "MainVirtualCamera");
        find(m_VolumeSettings, "MainVirtualCamera");
        m_ImpulseSource = parent->Get<Engine::ImpulseSource>();
        Engine::Persist(*parent);
    }
    SystemBase::Start();
}

Engine::Vector2 CameraSystem::TransWorldSpaceToScreen(Engine::Vector3 position) const {
    const Engine::Vector3 point = m_PlayerCamera->WorldToScreen(position);
    return {point.x, point.y};
}

void CameraSystem::SetTargetAndFollow(Engine::Transform& target) {
    // Kept even without a virtual camera, and `SetFollowActive` takes it up again after a pause.
    m_FollowTrans = &target;
    if (!m_PlayerVirtualCamera) return;
    m_PlayerVirtualCamera->Follow = m_PlayerVirtualCamera->LookAt = m_FollowTrans;
}

void CameraSystem::SetFollowActive(bool active) {
    if (m_PlayerVirtualCamera) m_PlayerVirtualCamera->Follow = active ? m_FollowTrans : nullptr;
}

void CameraSystem::SetConfiner(Engine::Collider* cameraReachableArea) {
    if (m_CameraConfiner) m_CameraConfiner->Volume = cameraReachableArea;
}

void CameraSystem::Shake(Engine::Vector3 shakeAxis, float amplitude, float frequency, float time) {
    if (!m_ImpulseSource) return;
    m_ImpulseSource->Amplitude = amplitude;
    m_ImpulseSource->Frequency = frequency;
    m_ImpulseSource->SustainTime = time;
    m_ImpulseSource->Fire(shakeAxis);
}

Engine::Vector3 CameraSystem::OffsetDirection(Engine::Quaternion rotation, CameraOffsetType type) const {
    // Indexed by the enum's value, so the order must match `CameraOffsetType`. `Distance` has no
    // entry and has to return before the lookup. A yaw of 30 with `NorthwestToSoutheast` gives 30
    // - 45 = -15 degrees.
    constexpr float Turns[] = {0, 90, -45, 45};
    const Engine::Vector3 forward{0, 0, 1};
    if (type == CameraOffsetType::Distance) return forward;
    const float yaw = Engine::ToEuler(rotation).y + Turns[int(type)];
    const Engine::Vector3 direction = Engine::AngleAxis(yaw, {0, 1, 0}) * forward;
    // Drops the part along the line of sight, so that the push shifts the picture sideways or up
    // and down at full length.
    return Engine::Normalize(Engine::ProjectOnPlane(direction, m_PlayerVirtualCamera->GetTransform().Forward()));
}

void CameraSystem::SetCameraDistance(const Engine::Curve& curve, Engine::Quaternion rotation, CameraOffsetType type) {
    // One push at a time: a call during a running push is dropped, as two routines would overwrite
    // each other's offset.
    const bool running = m_ShakeTask != nullptr && m_ShakeTask->GetStatus() != Task::TaskStatus::Finished;
    if (running || !m_CameraOffset) return;
    // The routine outlives this call, so it takes the curve by value and the lambda captures
    // nothing.
    const auto push = [](Engine::Ref<Engine::CameraOffset> view, Engine::Curve way,
                         Engine::Vector3 direction) -> Engine::Routine {
        // The view is tested again after each frame, since it may be destroyed during the push.
        for (float time = 0; view && time < way.LastTime(); co_yield Engine::Wait::Frame()) {
            time += Engine::Time::Delta();
            if (time >= way.FirstTime()) view->Offset = direction * way(time);
        }
        // The curve needn't end at zero, so the offset is cleared here.
        if (view) view->Offset = {};
    };
    m_ShakeTask = Task::Create(push(m_CameraOffset, curve, OffsetDirection(rotation, type)));
}

}  // namespace Ashvane
