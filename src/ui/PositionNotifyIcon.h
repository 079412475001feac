#pragma once

#include "engine/base/Maths.h"
#include "engine/base/Ref.h"
#include "engine/render/Fwd.h"
#include "engine/scene/Component.h"
#include "engine/ui/Fwd.h"

namespace Ashvane {

// One sign of `PositionNotifier`: a picture, and an arrow around it that points down until it is turned.
class PositionNotifyIcon : public Engine::Component {
public:
    Engine::Ref<Engine::RectTransform> Rect;  // a square; it is placed by its lower left corner
    Engine::Ref<Engine::RectTransform> RotateTarget;
    Engine::Ref<Engine::Image> ImageIcon, ImageArrow;

    Engine::Rect Place;         // where the sign stands or is on its way to
    bool IsOnItsThing = false;  // the sign marks something in view, and doesn't give way to others

    void SetIcon(Engine::Sprite* sprite);  // which is shown in its own size
    void SetAngle(float angle);            // degrees, against the clock
};

}  // namespace Ashvane
