#pragma once

#include "engine/base/Text.h"

namespace Ashvane {

// Properties of the materials that code changes.
struct ShaderDefine {
    static constexpr int WarningColor = Engine::NameHash("_WarningColor");  // laid over the body
    static constexpr int WarningIntensity = Engine::NameHash("_WarningIntensity");
    static constexpr int OutlineColor = Engine::NameHash("_OutlineColor");
    static constexpr int CutoffProgress = Engine::NameHash("_CutoffProgress");  // from stone to life
    static constexpr int DissolveProgress = Engine::NameHash("_Cutoff");
};

}  // namespace Ashvane
