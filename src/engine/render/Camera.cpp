/*
 * Works out how much a camera shows and where world positions appear on the screen. The
 * projections build on ShownFieldOfView and CanvasHeight, so they follow a zoom and the wider view
 * on narrow screens. Enabled cameras are entered in LiveList.
 */
#include "engine/render/Camera.h"

#include <algorithm>
#include <cmath>

#include "engine/input/Input.h"
#include "engine/loop/Time.h"
#include "engine/scene/LiveList.h"
#include "engine/scene/Transform.h"

namespace Ashvane::Engine {

namespace {

constexpr float UsualHeight = 1080;  // of a canvas, in its units

}  // namespace

// Without a layer named UI the index is negative, and nothing is left out of the mask.
Camera::Camera() : Layers{~(LayerIndex("UI") < 0 ? 0 : LayerMask(LayerIndex("UI")))} {}

void Camera::OnEnable() { LiveList<Camera>::Enter(*this); }
void Camera::OnDisable() { LiveList<Camera>::Leave(*this); }

void Camera::Zoom(float fieldOfView) {
    m_Zoom = fieldOfView;
    m_ZoomedIn = Time::FrameCount();
}

float Camera::ShownFieldOfView() const {
    const float wanted = m_ZoomedIn == Time::FrameCount() ? m_Zoom : FieldOfView, height = CanvasHeight();
    if (height == UsualHeight) return wanted;
    // The tangent grows with the canvas, not the angle: 60 degrees on a square screen, with a
    // canvas 1440 high, become about 75.
    return 2 * std::atan(std::tan(wanted / 2 * DegreesToRadians) * height / UsualHeight) * RadiansToDegrees;
}

float Camera::CanvasHeight() {
    constexpr float LeastWidth = 1440;
    return std::max(UsualHeight, LeastWidth * float(Screen::Height()) / float(std::max(Screen::Width(), 1)));
}

Vector3 Camera::WorldToViewport(Vector3 position) const {
    const Vector3 seen = Inverse(GetTransform().Rotation()) * (position - GetTransform().Position());
    float half = CanvasHeight() / 2;  // half the height of the view at that distance, in world units
    if (!Orthographic) {
        // Keeps the sign, so positions behind the camera come out mirrored, and avoids dividing by
        // 0 at the camera's own depth.
        const float distance = std::copysign(std::max(std::abs(seen.z), 1e-5f), seen.z);
        half = std::tan(ShownFieldOfView() / 2 * DegreesToRadians) * distance;
    }
    const float aspect = float(Screen::Width()) / float(std::max(Screen::Height(), 1));
    return {0.5f + seen.x / (half * aspect) / 2, 0.5f + seen.y / half / 2, seen.z};
}

Vector3 Camera::WorldToScreen(Vector3 position) const {
    const Vector3 seen = WorldToViewport(position);
    return {seen.x * float(Screen::Width()), seen.y * float(Screen::Height()), seen.z};
}

}  // namespace Ashvane::Engine
