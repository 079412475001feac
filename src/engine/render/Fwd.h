#pragma once

namespace Ashvane::Engine {

class Paint;
class Pixels;
class RenderDevice;
struct Shot;

}  // namespace Ashvane::Engine
