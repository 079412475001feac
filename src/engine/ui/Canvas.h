#pragma once

#include "engine/base/Ref.h"
#include "engine/data/OptionalRef.h"
#include "engine/render/Camera.h"
#include "engine/scene/Component.h"

namespace Ashvane::Engine {

// Shows the rectangles below its object on the screen. Canvas units are world units; the middle of the canvas is the
// middle of the screen. Younger canvases are on top.
class Canvas : public Component {
public:
    // Draws the canvas behind what this camera sees, without touch input; empty: on top of everything.
    OptionalRef<Camera> Behind;

    Vector2 Size() const;  // that of the screen

protected:
    void OnEnable() override;
    void OnDisable() override;
};

}  // namespace Ashvane::Engine
