/*
 * Turns the position of one finger into a place for the knob and a direction for the hero. The
 * pointer events only choose or drop the finger; `Follow` then reads its position on every update,
 * so the stick also moves between events. Each path that lets go ends in `DeActive`, which raises
 * a zero direction.
 */
#include "battle/controls/Joystick.h"

#include <cmath>

#include "core/time/MonoManager.h"
#include "engine/assets/AssetReferences.h"
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Interface.h"
#include "engine/ui/RectTransform.h"

DESCRIBE(Ashvane::Joystick, (), Radius, DirOffsetSection, Bg, Core, CoreImage, ActiveCore, JoystickDirTip);

namespace Ashvane {

CONTENT_KIND(Engine::Component, Joystick);

using Engine::Vector2;

// The finger is read before the hero's controller updates, so that the hero reacts in the same frame.
void Joystick::OnEnable() {
    MonoManager::Instance().RegisterUpdate(Engine::Bind<&Joystick::Follow>(*this), 1,
                                           MonoManager::UpdateMonoOrder::Pre);
}

void Joystick::OnDisable() {
    MonoManager::Instance().UnRegisterUpdate(Engine::Bind<&Joystick::Follow>(*this));
    // Without this the last direction would stay in force, and the hero would go on walking.
    DeActive();
}

void Joystick::OnFocus(bool focused) {
    if (!focused) DeActive();
}

void Joystick::Active(Engine::Pointer& pointer) {
    // The latest finger takes over from an earlier one. When the earlier one is lifted, `Leave`
    // finds another pointer here and ignores it.
    m_EventData = &pointer;
    m_IsActive = true;
    if (CoreImage) CoreImage->Override = ActiveCore;
    if (JoystickDirTip) JoystickDirTip->Object().SetActive(true);
    Handle(pointer.Position());
}

void Joystick::Leave(const Engine::Pointer& pointer) {
    if (m_EventData == &pointer) DeActive();
}

void Joystick::DeActive() {
    m_EventData = nullptr;
    m_IsActive = false;
    if (CoreImage) CoreImage->Override = nullptr;
    if (JoystickDirTip) JoystickDirTip->Object().SetActive(false);
    if (Core) Core->AnchoredPosition = {};
    SetDirection({}, {});
}

void Joystick::Follow() {
    if (m_EventData) return Handle(m_EventData->Position());
    // The finger is gone but the stick was never released. `DeActive` clears the flag, so this
    // happens once.
    if (m_IsActive) DeActive();
}

void Joystick::Handle(Vector2 position) {
    const Vector2 way = Engine::Interface::PointOn(*Bg, position);
    const float distance = Length(way);
    // Up gives 0 and left gives 90. Right gives -90, which the next line turns into 270, because
    // `SnapAngle` expects 0 to 360.
    float angle = std::atan2(-way.x, way.y) * 180 / Engine::Pi;  // degrees from the top, counterclockwise
    if (angle < 0) angle += 360;
    if (JoystickDirTip) JoystickDirTip->SetLocalRotation(Engine::AngleAxis(angle, {0, 0, 1}));

    const float straight = SnapAngle(angle) * Engine::Pi / 180;
    // The factor doesn't change the direction, but it makes the vector zero when the finger is
    // exactly in the centre, where the angle means nothing.
    SetDirection(Normalize(way), Normalize(Vector2{-std::sin(straight), std::cos(straight)} * distance));
    // The knob follows the true direction of the finger, not the snapped one, and stops at the
    // rim. It reads the direction that the line above has just set.
    if (Core) Core->AnchoredPosition = distance <= Radius ? way : m_JoystickDirection * Radius;
}

// Snaps to one of eight directions. The four straight directions have sectors of an authored width, the diagonal ones
// share the rest.
float Joystick::SnapAngle(float angle) const {
    // With a half width of 30, straight up covers 330 to 30 degrees, and 45 is chosen between 30
    // and 60. An angle of exactly 60 already gives 90.
    const float half = DirOffsetSection;
    if (angle <= half || 360 - angle <= half) return 0;
    if (angle < 90 - half) return 45;
    if (angle <= 90 + half) return 90;
    if (angle < 180 - half) return 135;
    if (angle <= 180 + half) return 180;
    if (angle <= 270 - half) return 225;
    if (angle < 270 + half) return 270;
    return 315;
}

// Both directions are stored before the event, so a listener that asks for `MoveDirection` gets
// the new one.
void Joystick::SetDirection(Vector2 joystickDirection, Vector2 moveDirection) {
    m_JoystickDirection = joystickDirection;
    m_MoveDirection = moveDirection;
    OnDirectionChanged.Raise(moveDirection);
}

}  // namespace Ashvane
