#pragma once

#include <string>

#include "engine/base/Maths.h"
#include "engine/scene/Transform.h"

namespace Ashvane::Engine {

// A rectangle of the UI, placed relative to its parent's rectangle, or to the whole screen without one.
class RectTransform final : public Transform {
public:
    RectTransform();

    // The anchored part of the parent's rectangle: (0, 0) is its lower left corner, (1, 1) its upper right one.
    Vector2 AnchorMin{0.5f, 0.5f}, AnchorMax{0.5f, 0.5f};
    Vector2 Pivot{0.5f, 0.5f};  // the point of this rectangle that is placed, and the centre of rotation and scale
    Vector2 AnchoredPosition;   // offset of the pivot from the same point of the anchored part
    Vector2 Size{100, 100};     // size in addition to the anchored part

    Rect Area() const;  // the current rectangle in its own coordinates
    static RectTransform* Of(Transform* transform);
    static const RectTransform* Of(const Transform* transform);

protected:
    void Arrange() const override;
    void TakeOver(Vector3 localPosition) override;
};

Vector2 CanvasSize();  // the screen in canvas units: see `Camera::CanvasHeight`

// A new object with a rectangle, below a parent or at the top of the current scene.
SceneObject& CreateWidget(std::string name, Transform* parent = nullptr);

}  // namespace Ashvane::Engine
