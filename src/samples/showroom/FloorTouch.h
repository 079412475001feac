#pragma once

#include <optional>

#include "engine/base/Ref.h"
#include "engine/render/Camera.h"
#include "engine/scene/Component.h"
#include "engine/ui/Pointer.h"

namespace Ashvane {

// Covers the screen and tells which place on the floor is touched.
class FloorTouch : public Engine::Component, public Engine::PointerDown {
public:
    Engine::Ref<Engine::Camera> Eye;

    std::optional<Engine::Vector3> Touched() const;  // while a finger, or the mouse, rests or moves there

    void OnPointerDown(Engine::Pointer& pointer) override { m_Finger = &pointer; }

private:
    Engine::Ref<Engine::Pointer> m_Finger;
};

}  // namespace Ashvane
