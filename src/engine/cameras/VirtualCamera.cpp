/*
 * Moves a virtual camera towards its followed object and turns it just enough to keep its target
 * near the middle. Move runs once per stage step and aims last, since the direction depends on the
 * new position.
 */
#include "engine/cameras/VirtualCamera.h"

#include <cmath>

#include "engine/base/PerWorld.h"
#include "engine/cameras/CameraStage.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane::Engine {

namespace {

constexpr float FollowTime = 0.12f;  // seconds until about two thirds of the distance are caught up
constexpr float FreeAngle = 8;       // degrees by which LookAt may be off the middle of the view

bool Same(Quaternion a, Quaternion b) { return a.x == b.x && a.y == b.y && a.z == b.z && a.w == b.w; }

}  // namespace

void VirtualCamera::OnEnable() { PerWorld<CameraStage>().Enter(*this); }

void VirtualCamera::Warp(Vector3 position, Quaternion rotation) { GetTransform().SetPose(position, rotation); }

void VirtualCamera::Move(float seconds) {
    if (const Transform* followed = Follow.Get()) {
        Vector3 goal = followed->Position() + FollowOffset;
        const auto* const confiner = Object().Get<CameraConfiner>();
        // Confines the goal, not the camera, so a camera outside the volume glides in instead of
        // jumping.
        if (confiner != nullptr && confiner->Volume) goal = confiner->Volume->ClosestOnBounds(goal);
        const Vector3 from = GetTransform().Position();
        // The exponential makes the pace independent of the frame rate: for a fixed goal, two
        // steps of 0.06 s cover the same 63% as one of 0.12 s.
        GetTransform().SetPosition(from + (goal - from) * (1 - std::exp(-seconds / FollowTime)));
    }
    Aim();
}

void VirtualCamera::Aim() {
    const Quaternion now = GetTransform().Rotation();
    // m_Rest is the rotation without aiming. Starting from it each time lets the camera turn back
    // once the target is near the middle again.
    if (!Same(now, m_Aimed)) m_Rest = now;  // other code has rotated the camera
    Quaternion aimed = m_Rest;
    if (const Transform* target = LookAt.Get()) {
        const Vector3 ahead = m_Rest * Vector3{0, 0, 1}, toTarget = target->Position() - GetTransform().Position();
        const float off = Angle(ahead, toTarget);
        // A target 20 degrees off turns the camera by 12, which leaves it 8 off.
        if (off > FreeAngle) aimed = RotateTowards({}, FromTo(ahead, toTarget), off - FreeAngle) * m_Rest;
    }
    if (!Same(aimed, now)) GetTransform().SetRotation(aimed);
    // Reads the rotation back, so that a value changed by storing it isn't mistaken for a rotation
    // by other code.
    m_Aimed = GetTransform().Rotation();
}

// The offset stays out of the transform, or the next Move would start from the shifted position.
Vector3 VirtualCamera::ShownPosition() const {
    const auto* const shift = Object().Get<CameraOffset>();
    return GetTransform().Position() + (shift != nullptr ? shift->Offset : Vector3());
}

}  // namespace Ashvane::Engine
