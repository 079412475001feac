#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/app/Loop.h"
#include "engine/app/VirtualDisplay.h"
#include "engine/render/Pixels.h"
#include "engine/render/RenderDevice.h"

namespace Ashvane::Engine {

// Draws into memory, as large as the screen is said to be: for pictures and measurements, also on a machine without a
// display.
class OffscreenDevices : public Devices {
public:
    OffscreenDevices();  // throws when nothing can be drawn here

    void Draw() override;
    RenderDevice::Load LastLoad() const { return m_Picture->LastLoad(); }

    Pixels Capture();  // this moment

private:
    std::optional<VirtualDisplay> m_Own;
    std::unique_ptr<RenderDevice> m_Picture;
};

[[nodiscard]] bool SavePicture(const std::string& path, const Pixels& picture);  // as a PNG; a failure is logged
void DrawInterface();  // onto the picture that is drawn next: interface first, console on top

}  // namespace Ashvane::Engine
