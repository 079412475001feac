#pragma once

namespace Ashvane::Engine {

namespace Cameras {

void Step();  // after everything that is followed has moved, before drawing

}  // namespace Cameras

void AddCameraKinds();

}  // namespace Ashvane::Engine
