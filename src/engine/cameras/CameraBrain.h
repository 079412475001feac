#pragma once

#include <optional>

#include "engine/base/Maths.h"
#include "engine/scene/Component.h"

namespace Ashvane::Engine {

// On a real camera's object: gives it the pose of the live virtual camera. Without one the camera stays where it is.
class CameraBrain : public Component {
public:
    // Overrides the virtual camera for this frame.
    void Lead(Vector3 position, Quaternion rotation) { m_Led = {position, rotation}; }

protected:
    void OnEnable() override;

private:
    friend class CameraStage;
    struct View {
        Vector3 Position;
        Quaternion Rotation;
    };
    std::optional<View> m_Led;
};

}  // namespace Ashvane::Engine
