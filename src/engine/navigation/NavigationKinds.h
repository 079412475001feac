#pragma once

namespace Ashvane::Engine {

void AddNavigationKinds();  // agents, and the key "area" of authored objects

}  // namespace Ashvane::Engine
