#pragma once

#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Curve.h"

namespace Ashvane {

// Authored curves; what each is for is said by the address under which they stand.
class CurveScriptObject : public Engine::Asset {
public:
    std::vector<Engine::Curve> Curve;
};

}  // namespace Ashvane
