#pragma once

namespace Ashvane::Engine {

void AddBehaviourKinds();  // trees, their owners and the built-in nodes

}  // namespace Ashvane::Engine
