#pragma once

#include "engine/scene/Component.h"

namespace Ashvane::Engine {

// Stands on a real camera and puts it where the live virtual camera looks from. Without one the camera stays.
class CameraBrain : public Component {
protected:
    void OnEnable() override;
};

}  // namespace Ashvane::Engine
