#pragma once

#include <optional>

#include "engine/base/Ref.h"
#include "engine/render/Camera.h"
#include "engine/scene/Component.h"
#include "engine/ui/Pointer.h"

namespace Ashvane {

// Covers the screen and finds the touched place on the floor.
class FloorTouch : public Engine::Component, public Engine::PointerDown {
public:
    Engine::Ref<Engine::Camera> Eye;

    std::optional<Engine::Vector3> Touched() const;  // std::nullopt unless a finger or the mouse button is down

    void OnPointerDown(Engine::Pointer& pointer) override { m_Finger = &pointer; }

private:
    Engine::Ref<Engine::Pointer> m_Finger;
};

}  // namespace Ashvane
