#pragma once

#include <limits>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/base/Ref.h"
#include "engine/render/Fwd.h"

namespace Ashvane {

// The current look of the rebirth effect, read by the pass that draws it. There is one record for each world.
struct RebirthMonmentRenderData {
    static constexpr float NoScan = std::numeric_limits<float>::max();

    bool Active = false;
    std::vector<Engine::Ref<Engine::Renderer>> Renders;  // the hero's
    Engine::Vector3 ScanCenter;
    float ScanDistance = NoScan;  // radius of the ring in metres
    float EdgeOnlyIntensity = 0;  // 0: the normal picture, 1: only outlines
};

}  // namespace Ashvane
