#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/app/Loop.h"
#include "engine/app/VirtualDisplay.h"
#include "engine/render/Pixels.h"
#include "engine/render/RenderDevice.h"

namespace Ashvane::Engine {

// Draws into memory, in the size of `Screen`: for screenshots and measurements, also on machines without a display.
class OffscreenDevices : public Devices {
public:
    OffscreenDevices();  // throws when the machine can't draw

    void Draw() override;
    RenderDevice::Load LastLoad() const { return m_Picture->LastLoad(); }

    Pixels Capture();  // draws the current state

private:
    std::optional<VirtualDisplay> m_Own;
    std::unique_ptr<RenderDevice> m_Picture;
};

[[nodiscard]] bool SavePicture(const std::string& path, const Pixels& picture);  // as a PNG; a failure is logged
void DrawInterface();  // onto the next picture: first the UI, then the debug windows

}  // namespace Ashvane::Engine
