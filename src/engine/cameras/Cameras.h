#pragma once

namespace Ashvane::Engine {

namespace Cameras {

void Step();  // the frame's camera step: after all movement, before drawing

}  // namespace Cameras

void AddCameraKinds();

}  // namespace Ashvane::Engine
