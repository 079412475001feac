#pragma once

namespace Ashvane {

void AddRebirthMoment();  // the picture of `RebirthMonmentRenderData`: outlines in the night, and the hero among them

}  // namespace Ashvane
