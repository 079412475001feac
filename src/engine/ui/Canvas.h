#pragma once

#include "engine/base/Ref.h"
#include "engine/render/Camera.h"
#include "engine/scene/Component.h"

namespace Ashvane::Engine {

// Shows the rectangles below its object on the screen. Its units are those of the world; its middle is the screen's.
// Canvases that came later lie on top.
class Canvas : public Component {
public:
    Ref<Camera> Behind;  // the canvas lies behind what this camera sees, and takes no touches; none: on top of all

    Vector2 Size() const;  // 1080 high, as wide as the screen's ratio asks

protected:
    void OnEnable() override;
    void OnDisable() override;
};

}  // namespace Ashvane::Engine
