#pragma once

#include <memory>

#include "engine/render/RenderDevice.h"

namespace Ashvane::Engine {

// How a machine can draw. Find it out before opening a window, since drawing without a display ends the process.
enum class Graphics {
    None,      // no X display
    Software,  // no graphics processor: uses the simple picture quality
    Hardware
};
// An old driver gives way to Mesa's software driver, for the whole process. Throws an Error with a text for the player
// when that one can't draw either.
Graphics FindGraphics();

// A setting of the world: Full uses the quality for graphics processors on any machine, however slow.
struct GraphicsWish {
    bool Full = false;
};

// Draws into the X window with this id or, when it is 0, into memory, in this size in pixels. nullptr for
// Graphics::None.
std::unique_ptr<RenderDevice> OpenDisplay(Graphics graphics, unsigned long window, int width, int height);

}  // namespace Ashvane::Engine
