#pragma once

#include <memory>

#include "engine/render/RenderDevice.h"

namespace Ashvane::Engine {

// What a machine can draw with. Asked before the first window, since drawing without a display ends the process.
enum class Graphics {
    None,      // no X display
    Software,  // the processor draws: gets the light picture
    Hardware
};
Graphics FindGraphics();

// Of this world: the picture of machines with a graphics processor is drawn by any, however slowly.
struct GraphicsWish {
    bool Full = false;
};

// Draws into the X window with this number, or, with 0, into memory for pictures of this size in pixels. None when
// there are no graphics.
std::unique_ptr<RenderDevice> OpenDisplay(Graphics graphics, unsigned long window, int width, int height);

}  // namespace Ashvane::Engine
