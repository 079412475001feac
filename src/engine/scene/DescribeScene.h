#pragma once

#include "engine/data/Describe.h"
#include "engine/scene/SceneObject.h"

// A transform is authored with its object ("position", "rotation", "scale"), not as a component.
DESCRIBE(Ashvane::Engine::Transform, ());
