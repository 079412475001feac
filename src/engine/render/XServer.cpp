#include "engine/render/XServer.h"

#include <GL/glx.h>
#include <X11/Xlib.h>

#include <atomic>

#include "engine/base/Error.h"

namespace Ashvane::Engine {

namespace {

std::atomic<bool> hasEnded{false};  // one for the process, which has one X server

XErrorHandler usualHandler = nullptr;

// OpenGL reports an error of its own for a frame that it can't show, and the usual handler ends the process, too.
int OnError(Display* connection, XErrorEvent* error) { return hasEnded ? 0 : usualHandler(connection, error); }

}  // namespace

void XServer::Outlive(void* connection) {
    if (connection == nullptr) return;
    const XErrorHandler before = XSetErrorHandler(&OnError);
    if (before != &OnError) usualHandler = before;
    XSetIOErrorHandler([](Display*) { return 0; });  // the usual one ends the process
    XSetIOErrorExitHandler(static_cast<Display*>(connection), [](Display*, void*) { hasEnded = true; }, nullptr);
}

void XServer::OutliveOnThisThread() { Outlive(glXGetCurrentDisplay()); }

bool XServer::HasEnded() { return hasEnded; }

void XServer::Check() {
    if (hasEnded) throw Error("The game can't be shown any longer: the X server has ended");
}

}  // namespace Ashvane::Engine
