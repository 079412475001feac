#include <algorithm>

#include "engine/data/Kinds.h"
#include "engine/scene/Component.h"
#include "engine/ui/RectTransform.h"

namespace Ashvane {

// Enlarges a picture that is lower than the canvas, which is high on narrow screens.
class LeastHeight : public Engine::Component {
protected:
    void OnEnable() override { Fit(); }
    void OnFrame() override { Fit(); }  // the window may change its size

private:
    void Fit() {
        const float height = Engine::RectTransform::Of(&GetTransform())->Area().Height;
        const float scale = std::max(1.0f, Engine::CanvasSize().y / height);
        GetTransform().SetLocalScale({scale, scale, 1});
    }
};

DESCRIBE(LeastHeight, ());

CONTENT_KIND(Engine::Component, LeastHeight);

}  // namespace Ashvane
