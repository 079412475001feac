#pragma once

#include "engine/base/Ref.h"
#include "engine/render/Camera.h"
#include "engine/scene/Component.h"

namespace Ashvane {

// Keeps its rectangle on the screen above an object of the room.
class Overhead : public Engine::Component {
public:
    Engine::Ref<Engine::Transform> Over;
    Engine::Vector3 Offset;  // metres
    Engine::Ref<Engine::Camera> Eye;

protected:
    void OnLate() override;
};

}  // namespace Ashvane
