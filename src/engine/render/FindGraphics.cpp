#include "engine/render/Display.h"

#include "engine/base/PerWorld.h"
#include "engine/render/XServer.h"

// Only this file and XServer.cpp include the X headers, whose macros break other code.
#include <GL/glx.h>
#include <GL/glxext.h>
#include <X11/Xlib.h>
#undef None

#include <cstdlib>
#include <string>
#include <string_view>

namespace Ashvane::Engine {

namespace {

// Whether the driver draws on the processor. Drivers without this extension are those of graphics processors.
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
    // Never closed: an X server that loses its last client restarts, and refuses new ones meanwhile.
    static ::Display* display = nullptr;
    static std::string opened;
    const char* const name = std::getenv("DISPLAY");
    if (name == nullptr) return Graphics::None;
    if (display == nullptr || opened != name) {
        opened = name;
        display = XOpenDisplay(name);
        XServer::Watch(display != nullptr ? ConnectionNumber(display) : -1);
    }
    int error = 0, event = 0;
    if (display == nullptr || !glXQueryExtension(display, &error, &event)) return Graphics::None;
    const bool wished = WorldState::Any() && PerWorld<GraphicsWish>().Full;
    const bool full = wished || DrawsItself(display, DefaultScreen(display));
    return full ? Graphics::Hardware : Graphics::Software;
}

}  // namespace Ashvane::Engine
