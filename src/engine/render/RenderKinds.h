#pragma once

namespace Ashvane::Engine {

// Cameras, renderers, lights and effects; materials, pictures, models and profiles; the key "model" of objects.
void AddRenderKinds();

}  // namespace Ashvane::Engine
