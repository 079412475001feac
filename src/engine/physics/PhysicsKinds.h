#pragma once

namespace Ashvane::Engine {

void AddPhysicsKinds();  // colliders and the character controller

}  // namespace Ashvane::Engine
