#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Maths.h"

// Immediate-mode GUI: call these functions in `OnGui`, every frame. Sizes are in pixels.
namespace Ashvane::Engine::DebugGui {

struct Skin {
    float ButtonFontSize = 16, ScrollbarWidth = 16;
};
Skin& CurrentSkin();  // used by all windows

// `area` is relative to the screen's upper left corner. `content` is called inside the call.
void Window(int id, Rect area, std::string_view title, const std::function<void()>& content);

// Only inside a window's content.
int Toolbar(const std::vector<std::string>& labels, int selected);       // a row of buttons; returns the selected index
Vector2 Scroll(Vector2 position, const std::function<void()>& content);  // returns the new scroll position
void Label(std::string_view text, Color color = {}, float size = 16);    // wrapped at the window's edge

}  // namespace Ashvane::Engine::DebugGui
