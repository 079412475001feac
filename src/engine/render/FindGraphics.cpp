#include "engine/render/Display.h"

#include "engine/base/PerWorld.h"

// The window system's headers stay in this file: their macros would break others.
#include <GL/glx.h>
#include <GL/glxext.h>
#include <X11/Xlib.h>
#undef None

#include <cstdlib>
#include <string>
#include <string_view>

namespace Ashvane::Engine {

namespace {

// Drivers that know the question draw on the processor when they say so. The others come with a graphics processor.
bool DrawsItself(::Display* display, int screen) {
    const char* const extensions = glXQueryExtensionsString(display, screen);
    if (extensions == nullptr) return false;
    if (std::string_view(extensions).find("GLX_MESA_query_renderer") == std::string_view::npos) return true;
    const auto query = reinterpret_cast<PFNGLXQUERYRENDERERINTEGERMESAPROC>(
        glXGetProcAddressARB(reinterpret_cast<const GLubyte*>("glXQueryRendererIntegerMESA")));
    unsigned accelerated[1] = {};
    return query == nullptr || (query(display, screen, 0, GLX_RENDERER_ACCELERATED_MESA, accelerated) && *accelerated);
}

}  // namespace

Graphics FindGraphics() {
    // Never closed: a server that loses its last guest starts anew, and turns the next one away meanwhile.
    static ::Display* display = nullptr;
    static std::string opened;
    const char* const name = std::getenv("DISPLAY");
    if (name == nullptr) return Graphics::None;
    if (display == nullptr || opened != name) {
        opened = name;
        display = XOpenDisplay(name);
    }
    int error = 0, event = 0;
    if (display == nullptr || !glXQueryExtension(display, &error, &event)) return Graphics::None;
    const bool wished = WorldState::Any() && PerWorld<GraphicsWish>().Full;
    const bool full = wished || DrawsItself(display, DefaultScreen(display));
    return full ? Graphics::Hardware : Graphics::Software;
}

}  // namespace Ashvane::Engine
