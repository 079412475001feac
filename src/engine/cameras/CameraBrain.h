#pragma once

#include <optional>

#include "engine/base/Maths.h"
#include "engine/scene/Component.h"

namespace Ashvane::Engine {

// Stands on a real camera and puts it where the live virtual camera looks from. Without one the camera stays.
class CameraBrain : public Component {
public:
    void Lead(Vector3 position, Quaternion rotation) { m_Led = {position, rotation}; }  // for this frame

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
