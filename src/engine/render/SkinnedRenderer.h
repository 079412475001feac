#pragma once

#include "engine/render/Renderer.h"

namespace Ashvane::Engine {

// The renderer of a figure that bends: people and monsters.
class SkinnedRenderer : public Renderer {};

}  // namespace Ashvane::Engine
