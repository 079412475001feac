/*
 * Forward declarations, so that headers can name these types by pointer or reference without their
 * definitions.
 */
#pragma once

namespace Ashvane::Engine {

class Camera;
class Material;
class DrawList;
class ParticleSystem;
class Pixels;
class RenderDevice;
class Renderer;
class Sprite;
class Trail;
class VolumeSettings;
struct FrameData;

}  // namespace Ashvane::Engine
