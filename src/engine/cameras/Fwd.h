/*
 * Lets headers such as the stage's refer to camera components without including them.
 */
#pragma once

namespace Ashvane::Engine {

class CameraBrain;
class CameraConfiner;
class CameraOffset;
class ImpulseSource;
class VirtualCamera;

}  // namespace Ashvane::Engine
