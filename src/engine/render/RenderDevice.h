#pragma once

#include <functional>

#include "engine/render/Pixels.h"

namespace Ashvane::Engine {

struct FrameData;

// Puts frames on the screen. The null device draws nothing; all that the game reads back stands in the components.
class RenderDevice {
public:
    struct Load {  // of the last frame
        int Draws = 0, Vertices = 0;
    };

    virtual ~RenderDevice() = default;
    virtual void Draw(const FrameData& frame) = 0;
    virtual Pixels Capture(const FrameData& frame) = 0;  // draws it, and waits until the picture has come back
    virtual Load LastLoad() const = 0;
};

}  // namespace Ashvane::Engine
