/*
 * Accepts frames like other render devices, but drops them and returns an empty picture and
 * default load figures.
 */
#pragma once

#include "engine/render/RenderDevice.h"

namespace Ashvane::Engine {

// Draws nothing.
class NullDevice : public RenderDevice {
public:
    void Draw(const FrameData&) override {}
    Pixels Capture(const FrameData&) override { return {}; }
    Load LastLoad() const override { return {}; }
};

}  // namespace Ashvane::Engine
