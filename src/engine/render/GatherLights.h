#pragma once

namespace Ashvane::Engine {

struct FrameData;

// Fills in the lights. A room sets the global shader matrices "_CustomLighting" and "_CustomLightingDir", with a row
// each for the scene's sun, the characters' sun and their fill light. Without them the first three suns are used, in
// this order.
void GatherLights(FrameData& frame);

}  // namespace Ashvane::Engine
