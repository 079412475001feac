#pragma once

namespace Ashvane::Engine {

class Camera;
class Material;
class Paint;
class ParticleSystem;
class Pixels;
class RenderDevice;
class Renderer;
class Sprite;
class Trail;
class VolumeSettings;
struct Shot;

}  // namespace Ashvane::Engine
