#pragma once

#include <array>

#include "engine/render/FrameData.h"

namespace Ashvane::Engine {

// The few lights that a figure is drawn with, chosen anew when it or a lamp moves.
struct FigureLight {
    std::array<SunLight, 3> Suns;
    std::array<LampLight, 4> Lamps;  // for what has no light of its own
    bool operator==(const FigureLight&) const = default;
};

// Reach: a ball around the figure. The strongest lamps there count for a room's parts, each by its own position. For a
// character all lamps add up to one light, seen from his middle, so that his many vertices cost little.
FigureLight LightOf(const FrameData& frame, bool ownLight, Vector3 middle, float reach);

}  // namespace Ashvane::Engine
