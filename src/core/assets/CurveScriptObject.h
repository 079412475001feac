#pragma once

#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Curve.h"

namespace Ashvane {

// Authored curves. The asset's address says what they are for.
class CurveScriptObject : public Engine::Asset {
public:
    std::vector<Engine::Curve> Curve;
};

}  // namespace Ashvane
