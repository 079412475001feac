#pragma once

#include "engine/render/Renderer.h"

namespace Ashvane::Engine {

// A renderer for skinned models, such as people and monsters.
class SkinnedRenderer : public Renderer {};

}  // namespace Ashvane::Engine
