#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Maths.h"

// What a component says in `OnGui`, anew in each frame. Sizes are pixels.
namespace Ashvane::Engine::DebugGui {

struct Skin {
    float ButtonFontSize = 16, ScrollbarWidth = 16;
};
Skin& CurrentSkin();  // for all windows

// The rectangle is measured from the screen's upper left corner. The content is called at once.
void Window(int id, Rect area, std::string_view title, const std::function<void()>& content);

// Inside a window's content.
int Toolbar(const std::vector<std::string>& labels, int selected);  // a row of buttons; returns the one that is chosen
Vector2 Scroll(Vector2 position, const std::function<void()>& content);  // returns how far it is scrolled now
void Label(std::string_view text, Color color = {}, float size = 16);    // wrapped at the window's edge

}  // namespace Ashvane::Engine::DebugGui
