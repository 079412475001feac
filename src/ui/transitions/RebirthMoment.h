#pragma once

namespace Ashvane {

// Adds the screen pass that draws `RebirthMonmentRenderData`: outlines in the dark, with the hero among them.
void AddRebirthMoment();

}  // namespace Ashvane
