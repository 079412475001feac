#pragma once

#include <array>

#include "engine/render/FrameData.h"

namespace Ashvane::Engine {

// The lights that a figure is drawn with.
struct FigureLight {
    std::array<SunLight, 3> Suns;
    std::array<LampLight, 4> Lamps;  // for figures without OwnLight
    bool operator==(const FigureLight&) const = default;
};

// `reach`: radius of the figure. Parts of a room get the lamps that are strongest there. For a character all lamps are
// combined into one directional light at its middle, which saves time for its many vertices.
FigureLight LightOf(const FrameData& frame, bool ownLight, Vector3 middle, float reach);

}  // namespace Ashvane::Engine
