#include "engine/app/OffscreenDevices.h"

#include <filesystem>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/PerWorld.h"
#include "engine/debug/DebugWindows.h"
#include "engine/files/Files.h"
#include "engine/input/Input.h"
#include "engine/render/Display.h"
#include "engine/render/Png.h"
#include "engine/render/RenderWorld.h"
#include "engine/ui/Interface.h"
#include "engine/video/Videos.h"

namespace Ashvane::Engine {

void DrawInterface() {
    Videos::Draw(PerWorld<RenderWorld>().Overlay());
    PerWorld<Interface>().Draw();
    PerWorld<DebugWindows>().Draw(PerWorld<RenderWorld>().Overlay());
}

OffscreenDevices::OffscreenDevices() {
    Graphics graphics = FindGraphics();
    if (graphics == Graphics::None) {
        m_Own.emplace();
        graphics = FindGraphics();
    }
    if (graphics == Graphics::None) throw Error("No picture: there is no X display here, and Xvfb didn't start");
    m_Picture = OpenDisplay(graphics, 0, Screen::Width(), Screen::Height());
}

void OffscreenDevices::Draw() {
    DrawInterface();
    PerWorld<RenderWorld>().Draw(*m_Picture);
}

Pixels OffscreenDevices::Capture() {
    DrawInterface();
    return PerWorld<RenderWorld>().Capture(*m_Picture);
}

// Replaces only a regular file. Root could otherwise replace a device, such as /dev/null.
bool SavePicture(const std::string& path, const Pixels& picture) {
    std::error_code none;
    const auto present = std::filesystem::symlink_status(path, none);
    const bool isFree = !std::filesystem::exists(present) || std::filesystem::is_regular_file(present);
    const Files::Outcome saved = isFree ? Files::Write(path, WritePng(picture))
                                        : Files::Outcome{.Good = false, .Text = path + " isn't a regular file"};
    if (!saved.Good) Log::Write(LogLevel::Error, "No picture: " + saved.Text);
    return saved.Good;
}

}  // namespace Ashvane::Engine
