#pragma once

namespace Ashvane::Engine {

class Camera;
class Paint;
class Pixels;
class RenderDevice;
class Sprite;
struct Shot;

}  // namespace Ashvane::Engine
