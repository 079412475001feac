#pragma once

#include "engine/base/Maths.h"

namespace Ashvane {

// The present look of the scan, for the screen passes that draw it. There is one record of each type for the world.
struct ScanRendererData {
    bool Active = false;
    float Reverse = 0;       // 1: the ring closes in
    float ScanDistance = 0;  // the ring's radius in metres
    Engine::Vector3 ScanCenter;
    Engine::Color EdgeColor;
};

struct PostProcessStaticData {
    bool IsScanEnable = false;  // the tint over the whole picture is on
};

}  // namespace Ashvane
