#pragma once

namespace Ashvane::Engine {

class OffscreenDevices;

// Draws frames as fast as possible, each as long as a player's in game time, and prints how long they took.
void MeasureFrames(OffscreenDevices& studio, int count);

}  // namespace Ashvane::Engine
