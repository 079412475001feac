#pragma once

namespace Ashvane::Engine {

class OffscreenDevices;

// Draws frames as fast as they can be, each of them 1/60 s of the game, and prints what they cost.
void MeasureFrames(OffscreenDevices& studio, int count);

}  // namespace Ashvane::Engine
