#pragma once

namespace Ashvane::Engine {

class Brush;
class Canvas;
class Graphic;
class Image;
class Pointer;
class RectTransform;
class Selectable;
class Slider;
class Text;

}  // namespace Ashvane::Engine
