#pragma once

#include "engine/base/Maths.h"
#include "engine/data/OptionalRef.h"
#include "engine/render/Fwd.h"
#include "engine/scene/Component.h"
#include "engine/ui/Fwd.h"

namespace Ashvane {

// One sign of `PositionNotifier`: a picture and an arrow around it. The arrow points down at angle 0.
class PositionNotifyIcon : public Engine::Component {
public:
    Engine::Ref<Engine::RectTransform> Rect;  // a square, positioned by its lower left corner
    Engine::Ref<Engine::RectTransform> RotateTarget;
    Engine::Ref<Engine::Image> ImageIcon;
    Engine::OptionalRef<Engine::Image> ImageArrow;  // unused

    Engine::Rect Place;         // the sign's target area
    bool IsOnItsThing = false;  // the marked object is in view; the sign doesn't give way to others

    void SetIcon(Engine::Sprite* sprite);  // shows the picture in its own size
    void SetAngle(float angle);            // degrees, anticlockwise
};

}  // namespace Ashvane
