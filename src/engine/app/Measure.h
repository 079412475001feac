#pragma once

namespace Ashvane::Engine {

class OffscreenDevices;

// Draws frames as fast as possible, with 1/60 s of game time each, and prints how long they took.
void MeasureFrames(OffscreenDevices& studio, int count);

}  // namespace Ashvane::Engine
