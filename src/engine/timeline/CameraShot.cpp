/*
 * Blends a camera from its state at the start of the clip to the shot. OnPlay notes the camera's
 * pose and field of view, and OnEvaluate mixes them with the shot's by the share of Glide that has
 * passed.
 */
#include "engine/timeline/CameraShot.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Curve.h"
#include "engine/cameras/CameraBrain.h"
#include "engine/render/Camera.h"
#include "engine/scene/SceneObject.h"
#include "engine/timeline/TimelinePlayer.h"

namespace Ashvane::Engine {

namespace {

Camera* CameraOf(const TimelineOutput& output) {
    return output.Target ? output.Target->Object().Get<Camera>() : nullptr;
}

}  // namespace

void CameraShot::OnPlay(TimelinePlayer& player) {
    const TimelineOutput& output = player.OutputOf(*this);
    const Camera* const camera = CameraOf(output);
    if (camera == nullptr) return;
    m_Position = camera->GetTransform().Position();
    m_Rotation = camera->GetTransform().Rotation();
    m_FieldOfView = camera->FieldOfView;
    for (const TimelineClip* other : output.Clips) {
        const auto* const before = dynamic_cast<const CameraShot*>(other);
        // A shot that ends where this one starts supplies the first field of view, if it sets one:
        // Start 2 and Duration 3 lead into a shot at 5. The tolerance absorbs rounding in the sum.
        const bool follows = before != nullptr && std::abs(before->End() - Start) < 1e-3;
        if (follows && before->FieldOfView > 0) m_FieldOfView = before->FieldOfView;
    }
}

void CameraShot::OnEvaluate(TimelinePlayer& player) {
    const TimelineOutput& output = player.OutputOf(*this);
    const auto passed = float(player.Time() - Start);
    // With a Glide of 0 this is 1 at once, and no curve of zero length is built.
    const float way = passed < Glide ? Curve::EaseInOut(0, 0, Glide, 1)(passed) : 1;
    if (Camera* camera = CameraOf(output)) {
        camera->Zoom(Lerp(m_FieldOfView, FieldOfView > 0 ? FieldOfView : camera->FieldOfView, way));
    }
    auto* const brain = dynamic_cast<CameraBrain*>(output.Target.Get());
    if (brain == nullptr || !From) return;
    const Vector3 position = From->Position();
    const Quaternion rotation = LookAt ? LookRotation(LookAt->Position() - position) : From->Rotation();
    // The angle between both rotations in degrees. Abs is needed because a quaternion and its
    // negative are the same rotation, and min keeps rounding from pushing acos out of its range.
    // At 90 degrees apart and halfway, the turn is 45.
    const float turn = 2 * std::acos(std::min(std::abs(Dot(m_Rotation, rotation)), 1.0f)) * RadiansToDegrees;
    brain->Lead(Lerp(m_Position, position, way), RotateTowards(m_Rotation, rotation, turn * way));
}

}  // namespace Ashvane::Engine
