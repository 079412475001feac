/*
 * Casts a ray from the camera through the finger and returns where it meets the floor, the plane y
 * = 0.
 */
#include "samples/showroom/FloorTouch.h"

#include <cmath>

#include "engine/input/Input.h"
#include "engine/scene/Transform.h"

namespace Ashvane {

using namespace Engine;

std::optional<Vector3> FloorTouch::Touched() const {
    if (!m_Finger) return {};
    const float half = std::tan(Eye->ShownFieldOfView() / 2 * DegreesToRadians), height = float(Screen::Height());
    // Both axes are divided by the height, so y runs from -1 to 1 and x keeps the aspect ratio: at
    // 1920 x 1080 the right edge is 1.78.
    const float x = (m_Finger->Position().x * 2 - float(Screen::Width())) / height;
    const float y = m_Finger->Position().y * 2 / height - 1;
    const Vector3 from = Eye->GetTransform().Position(),
                  way = Eye->GetTransform().Rotation() * Vector3{x * half, y * half, 1};
    if (way.y >= 0) return {};  // the finger points at the sky
    // With the eye at height 3 and way.y = -0.5 this goes 6 times `way`, down to y = 0.
    return from - way * (from.y / way.y);
}

}  // namespace Ashvane
