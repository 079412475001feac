#pragma once

#include <string>

namespace Ashvane::Engine {

// Draws the world as it stands into a PNG file, also on a machine without a display. False, and logged, when it can't.
bool SaveScreenshot(const std::string& path);

}  // namespace Ashvane::Engine
