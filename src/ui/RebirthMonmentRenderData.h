#pragma once

#include <limits>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/base/Ref.h"
#include "engine/render/Fwd.h"

namespace Ashvane {

// How the moment of a rebirth looks right now, for the pass that draws it. There is one record for the world.
struct RebirthMonmentRenderData {
    static constexpr float NoScan = std::numeric_limits<float>::max();

    bool Active = false;
    std::vector<Engine::Ref<Engine::Renderer>> Renders;  // the hero's
    Engine::Vector3 ScanCenter;
    float ScanDistance = NoScan;  // of the ring from its middle
    float EdgeOnlyIntensity = 0;  // 0: the room as ever, 1: nothing but its outlines
};

}  // namespace Ashvane
