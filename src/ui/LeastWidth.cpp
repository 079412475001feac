#include <algorithm>

#include "engine/data/Kinds.h"
#include "engine/scene/Component.h"
#include "engine/ui/RectTransform.h"

namespace Ashvane {

// Gives a screen at least this width, so that its parts have room beside each other. On narrower screens everything in
// it is drawn smaller instead. For widgets that fill the canvas.
class LeastWidth : public Engine::Component {
public:
    float Width = 1920;

protected:
    void OnEnable() override { Fit(); }
    void OnFrame() override { Fit(); }  // the window may change its size

private:
    void Fit() {
        const Engine::Vector2 canvas = Engine::CanvasSize();
        const float scale = std::min(1.0f, canvas.x / Width);
        GetTransform().SetLocalScale({scale, scale, 1});
        Engine::RectTransform::Of(&GetTransform())->Size = canvas * (1 / scale - 1);  // in addition to the canvas
    }
};

DESCRIBE(LeastWidth, (), Width);

CONTENT_KIND(Engine::Component, LeastWidth);

}  // namespace Ashvane
