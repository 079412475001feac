#pragma once

#include "engine/scene/Fwd.h"

namespace Ashvane::Engine {

class Model;

// Puts the joints of a figure below its object, each an object named like its node: so they are found like children,
// things can hang on them, and animators move them. A model that nothing moves has none.
void AddJoints(const Model& figure, SceneObject& object);

}  // namespace Ashvane::Engine
