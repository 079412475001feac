#pragma once

namespace Ashvane::Engine {

class Camera;
class Paint;
class ParticleSystem;
class Pixels;
class RenderDevice;
class Sprite;
class Trail;
struct Shot;

}  // namespace Ashvane::Engine
