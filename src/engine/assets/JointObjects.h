#pragma once

#include "engine/scene/Fwd.h"

namespace Ashvane::Engine {

class Model;

// Adds an object for each joint of a figure, named like its node, so that code can find joints, attach objects to them
// and animate them. Models without animated nodes get none.
void AddJoints(const Model& figure, SceneObject& object);

}  // namespace Ashvane::Engine
