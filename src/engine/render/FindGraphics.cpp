#include "engine/render/Display.h"

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/PerWorld.h"
#include "engine/render/XServer.h"

// Only this file and XServer.cpp include the X headers, whose macros break other code.
#include <GL/glx.h>
#include <GL/glxext.h>
#include <X11/Xlib.h>
#undef None

#include <array>
#include <cstdlib>
#include <optional>
#include <string>
#include <string_view>

namespace Ashvane::Engine {

namespace {

constexpr std::array Needed{4u, 1u};  // the OpenGL version that Filament asks for

template <class F> F Function(const char* name) {
    return reinterpret_cast<F>(glXGetProcAddressARB(reinterpret_cast<const GLubyte*>(name)));
}

// Asks Mesa about the driver. None: the driver isn't one of Mesa's, or it leaves the drawing to the X server.
std::optional<std::array<unsigned, 2>> Ask(::Display* display, int what) {
    const char* const extensions = glXQueryExtensionsString(display, DefaultScreen(display));
    if (extensions == nullptr || std::string_view(extensions).find("GLX_MESA_query_renderer") == std::string_view::npos)
        return {};
    std::array<unsigned, 2> answer{};
    Function<PFNGLXQUERYRENDERERINTEGERMESAPROC>("glXQueryRendererIntegerMESA")(display, DefaultScreen(display), 0,
                                                                                what, answer.data());
    return answer;
}

// Tries it, for drivers that can't be asked. They report a refusal as an X error, which usually ends the process.
bool MakesContext(::Display* display) {
    constexpr std::array Kind{GLX_DOUBLEBUFFER, 1, 0};
    constexpr std::array Version{GLX_CONTEXT_MAJOR_VERSION_ARB, int(Needed[0]), GLX_CONTEXT_MINOR_VERSION_ARB,
                                 int(Needed[1]), 0};
    int count = 0;
    GLXFBConfig* const formats = glXChooseFBConfig(display, DefaultScreen(display), Kind.data(), &count);
    if (formats == nullptr) return false;
    const XErrorHandler usual = XSetErrorHandler([](::Display*, XErrorEvent*) { return 0; });
    const GLXContext context = Function<PFNGLXCREATECONTEXTATTRIBSARBPROC>("glXCreateContextAttribsARB")(
        display, formats[0], nullptr, 1, Version.data());
    if (context != nullptr) glXDestroyContext(display, context);
    XSync(display, 0);
    XSetErrorHandler(usual);
    XFree(static_cast<void*>(formats));
    return context != nullptr;
}

bool IsNewEnough(::Display* display) {
    const auto version = Ask(display, GLX_RENDERER_OPENGL_CORE_PROFILE_VERSION_MESA);
    return version ? *version >= Needed : MakesContext(display);
}

// With an older version in one of these variables, Mesa's drivers, also the software driver, claim to have no more.
// Mesa reads them only once in a process, so they must go before the first connection. Newer versions stay, because
// players set them to make an old driver draw.
void AllowNeededVersion() {
    for (const auto& [name, needed] :
         {std::pair("MESA_GL_VERSION_OVERRIDE", "4.1"), {"MESA_GLSL_VERSION_OVERRIDE", "410"}}) {
        const char* const asked = std::getenv(name);
        if (asked != nullptr && std::string_view(asked) < needed) unsetenv(name);
    }
}

// Drivers are chosen when a connection first uses OpenGL. From now on this is Mesa's software driver, also for the
// connection that Filament opens.
void ChooseSoftwareDriver() {
    for (const char* const other : {"GALLIUM_DRIVER", "LIBGL_ALWAYS_INDIRECT", "MESA_LOADER_DRIVER_OVERRIDE"})
        unsetenv(other);
    setenv("__GLX_VENDOR_LIBRARY_NAME", "mesa", 1);
    setenv("LIBGL_ALWAYS_SOFTWARE", "1", 1);
}

}  // namespace

Graphics FindGraphics() {
    // Never closed: an X server that loses its last client restarts, and refuses new ones meanwhile.
    static ::Display* display = nullptr;
    static std::string opened;
    const char* const name = std::getenv("DISPLAY");
    if (name == nullptr) return Graphics::None;
    AllowNeededVersion();
    if (display == nullptr || opened != name) {
        opened = name;
        display = XOpenDisplay(name);
        XServer::Watch(display != nullptr ? ConnectionNumber(display) : -1);
    }
    int error = 0, event = 0;
    if (display == nullptr || !glXQueryExtension(display, &error, &event)) return Graphics::None;
    if (!IsNewEnough(display)) {
        ChooseSoftwareDriver();
        display = XOpenDisplay(name);
        if (display == nullptr || !IsNewEnough(display)) {
            throw Error("The graphics driver has no OpenGL 4.1, and Mesa's software driver can't take its place");
        }
        Log::Write(LogLevel::Warning, "The graphics driver has no OpenGL 4.1: Mesa's software driver draws instead");
    }
    const bool wished = WorldState::Any() && PerWorld<GraphicsWish>().Full;
    const auto isAccelerated = Ask(display, GLX_RENDERER_ACCELERATED_MESA);
    const bool full = wished || !isAccelerated || isAccelerated->front() != 0;
    return full ? Graphics::Hardware : Graphics::Software;
}

}  // namespace Ashvane::Engine
