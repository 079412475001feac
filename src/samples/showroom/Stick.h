#pragma once

#include "engine/base/Ref.h"
#include "engine/scene/Component.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/RectTransform.h"

namespace Ashvane {

// An on-screen stick, whose knob follows the finger.
class Stick : public Engine::Component,
              public Engine::PointerDown,
              public Engine::PointerUp,
              public Engine::PointerExit {
public:
    Engine::Ref<Engine::RectTransform> Knob;
    float Reach = 100;  // canvas units

    Engine::Vector2 Pull() const;  // length at most 1; +y is up on the screen

    void OnPointerDown(Engine::Pointer& pointer) override { m_Finger = &pointer; }
    void OnPointerUp(Engine::Pointer&) override { m_Finger = nullptr; }
    void OnPointerExit(Engine::Pointer&) override { m_Finger = nullptr; }

protected:
    void OnFrame() override;

private:
    Engine::Ref<Engine::Pointer> m_Finger;
};

}  // namespace Ashvane
