#pragma once

#include "engine/base/Maths.h"

namespace Ashvane {

// How the scan looks right now, for the passes that draw it. There is one record of each for the world.
struct ScanRendererData {
    bool Active = false;
    float Reverse = 0;       // 1: the ring closes in
    float ScanDistance = 0;  // of the ring from its middle
    Engine::Vector3 ScanCenter;
    Engine::Color EdgeColor;
};

struct PostProcessStaticData {
    bool IsScanEnable = false;  // the finished picture changes, too
};

}  // namespace Ashvane
