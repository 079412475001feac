#pragma once

#include "engine/base/Event.h"
#include "engine/base/Maths.h"
#include "engine/base/Ref.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Component.h"
#include "engine/ui/Fwd.h"
#include "engine/ui/Pointer.h"

namespace Ashvane {

// The stick on the screen, which moves the hero in one of eight directions. Touching its area anywhere moves the knob
// there.
class Joystick : public Engine::Component,
                 public Engine::PointerDown,
                 public Engine::PointerUp,
                 public Engine::PointerEnter,
                 public Engine::PointerExit {
public:
    float Radius = 0;                             // how far the knob moves from the centre, in canvas units
    float DirOffsetSection = 22.5f;               // degrees, half the width of the sector of a straight direction
    Engine::Ref<Engine::RectTransform> Bg, Core;  // the background, whose centre is the stick's, and the knob
    Engine::Ref<Engine::Image> CoreImage;
    Engine::Ref<Engine::Sprite> ActiveCore;  // the knob while it is touched
    Engine::Ref<Engine::RectTransform> JoystickDirTip;

    Engine::Event<Engine::Vector2> OnDirectionChanged;  // each frame while touched; up is +y; zero when released

    Engine::Vector2 MoveDirection() const { return m_MoveDirection; }

    void OnPointerDown(Engine::Pointer& pointer) override { Active(pointer); }
    void OnPointerEnter(Engine::Pointer& pointer) override { Active(pointer); }
    void OnPointerUp(Engine::Pointer& pointer) override { Leave(pointer); }
    void OnPointerExit(Engine::Pointer& pointer) override { Leave(pointer); }

protected:
    void OnEnable() override;
    void OnDisable() override;
    void OnFocus(bool focused) override;

private:
    void Active(Engine::Pointer& pointer);
    void Leave(const Engine::Pointer& pointer);
    void DeActive();
    void Follow();
    void Handle(Engine::Vector2 position);
    float SnapAngle(float angle) const;
    void SetDirection(Engine::Vector2 joystickDirection, Engine::Vector2 moveDirection);

    Engine::Ref<Engine::Pointer> m_EventData;              // the finger that moves the stick
    bool m_IsActive = false;                               // stays true when the pointer vanished without an up event
    Engine::Vector2 m_JoystickDirection, m_MoveDirection;  // directions of the finger and of the hero
};

}  // namespace Ashvane
