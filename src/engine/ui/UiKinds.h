#pragma once

namespace Ashvane::Engine {

void AddUiKinds();  // canvases, graphics, interactive components, and the key "rect" of authored objects

}  // namespace Ashvane::Engine
