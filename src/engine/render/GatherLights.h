#pragma once

namespace Ashvane::Engine {

struct FrameData;

// The room says with "_CustomLighting" and "_CustomLightingDir" which suns shine on itself and on characters: a row
// each for the scene, the characters and their second light. Before it does, the first suns stand for them in this
// order.
void GatherLights(FrameData& frame);

}  // namespace Ashvane::Engine
