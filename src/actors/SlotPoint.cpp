/*
 * Finds the place of a named slot on an actor's body, for example to put something where the
 * camera sees it. The position comes from the slot's transform, and the closest point refines that
 * position with a ray from the camera. SetCharacterController should come first, since the
 * controller is both the fallback and the body that the ray tests.
 */
#include "actors/SlotPoint.h"

#include <algorithm>
#include <limits>

#include "cameras/CameraSystem.h"
#include "core/systems/SystemController.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/Hit.h"
#include "engine/render/Camera.h"
#include "engine/scene/Transform.h"

namespace Ashvane {

void SlotPoint::SetCharacterController(Engine::CharacterController& controller) { m_Controller = &controller; }

Engine::Transform* SlotPoint::GetSlotTransform(TransformSlot slot) const {
    const auto found = std::ranges::find(m_Slots, slot, &SlotPointInfo::Slot);
    // A slot that is listed with an empty transform is treated like one that isn't listed.
    if (found != m_Slots.end() && found->Transform) return found->Transform.Get();
    return m_Controller ? &m_Controller->GetTransform() : nullptr;
}

Engine::Vector3 SlotPoint::GetSlotPosition(TransformSlot slot) const {
    const Engine::Transform* const place = GetSlotTransform(slot);
    // Without slot and controller the result is a default vector, which callers can't tell from a
    // real position.
    return place != nullptr ? place->Position() : Engine::Vector3();
}

Engine::Vector3 SlotPoint::GetClosestPointToCamera(TransformSlot slot) const {
    const Engine::Vector3 point = GetSlotPosition(slot);
    const Engine::Camera* const camera = SystemController::CameraSystem->GetPlayerCamera();
    if (camera == nullptr || !m_Controller) return point;
    const Engine::Vector3 eye = camera->GetTransform().Position();
    Engine::Hit hit;
    // Tests this controller alone, so other bodies in between don't matter. A ray that misses it
    // leaves the slot's own position.
    const bool seen = m_Controller->Raycast(eye, Normalize(point - eye), std::numeric_limits<float>::max(), hit);
    return seen ? hit.Point : point;
}

}  // namespace Ashvane
