#pragma once

namespace Ashvane::Engine {

void AddUiKinds();  // canvases, graphics, what fingers use, and the key "rect" of objects

}  // namespace Ashvane::Engine
