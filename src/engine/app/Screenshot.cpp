#include "engine/app/Screenshot.h"

#include <optional>

#include "engine/app/VirtualDisplay.h"
#include "engine/base/Log.h"
#include "engine/base/PerWorld.h"
#include "engine/files/Files.h"
#include "engine/input/Input.h"
#include "engine/render/Display.h"
#include "engine/render/Png.h"
#include "engine/render/RenderWorld.h"

namespace Ashvane::Engine {

bool SaveScreenshot(const std::string& path) {
    std::optional<VirtualDisplay> own;
    Graphics graphics = FindGraphics();
    if (graphics == Graphics::None) {
        own.emplace();
        graphics = FindGraphics();
    }
    if (graphics == Graphics::None) {
        Log::Write(LogLevel::Error, "No picture: there is no X display here, and Xvfb didn't start");
        return false;
    }
    const auto device = OpenDisplay(graphics, 0, Screen::Width(), Screen::Height());
    const Pixels picture = device->Capture(PerWorld<RenderWorld>().Gather());
    const Files::Outcome saved = Files::Write(path, WritePng(picture));
    if (!saved.Good) Log::Write(LogLevel::Error, "No picture: " + saved.Text);
    return saved.Good;
}

}  // namespace Ashvane::Engine
