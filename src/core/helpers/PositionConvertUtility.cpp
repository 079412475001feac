/*
 * Projects world points to pixels, after moving those behind the camera in front of it.
 */
#include "core/helpers/PositionConvertUtility.h"

#include "engine/render/Camera.h"
#include "engine/scene/Transform.h"

namespace Ashvane {

Engine::Vector2 PositionConvertUtility::WorldToScreenPointProjected(const Engine::Camera& camera,
                                                                    Engine::Vector3 position) {
    const Engine::Vector3 forward = camera.GetTransform().Forward();
    const float ahead = Dot(forward, position - camera.GetTransform().Position());
    // At `ahead` = -2 the point moves 2.02 forward and ends 0.02 in front, with its sideways
    // offset kept. A factor of exactly 1 would leave it in the camera's plane, where a perspective
    // projection divides by zero.
    if (ahead <= 0) position -= forward * (ahead * 1.01f);  // mirrored to just in front of the camera
    const Engine::Vector3 screen = camera.WorldToScreen(position);
    return {screen.x, screen.y};
}

}  // namespace Ashvane
