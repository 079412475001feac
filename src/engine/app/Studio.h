#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/app/Loop.h"
#include "engine/app/VirtualDisplay.h"
#include "engine/render/RenderDevice.h"

namespace Ashvane::Engine {

// Draws into memory, as large as the screen is said to be: for pictures and measurements, also on a machine without a
// display.
class Studio : public Devices {
public:
    Studio();  // throws when nothing can be drawn here

    void Draw() override;
    RenderDevice::Load LastLoad() const { return m_Picture->LastLoad(); }

    [[nodiscard]] bool Save(
        const std::string& path);  // this moment as a PNG; false, which is logged, when it can't be written

private:
    std::optional<VirtualDisplay> m_Own;
    std::unique_ptr<RenderDevice> m_Picture;
};

void DrawInterface();  // onto the picture that is drawn next: interface first, console on top

}  // namespace Ashvane::Engine
