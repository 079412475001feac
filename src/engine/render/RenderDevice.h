#pragma once

#include <functional>

#include "engine/render/Pixels.h"

namespace Ashvane::Engine {

struct FrameData;

// Draws frames. The game never reads anything back from it, so it plays the same without one.
class RenderDevice {
public:
    struct Load {  // what the last frame drew
        int Draws = 0, Vertices = 0;
    };

    virtual ~RenderDevice() = default;
    virtual void Draw(const FrameData& frame) = 0;
    // Draws the frame and returns the picture; waits until it is finished.
    virtual Pixels Capture(const FrameData& frame) = 0;
    virtual Load LastLoad() const = 0;
};

}  // namespace Ashvane::Engine
