#pragma once

#include <string>

#include "engine/base/Maths.h"
#include "engine/scene/Transform.h"

namespace Ashvane::Engine {

// A rectangle of the interface. It leans on the rectangle above it, or on the whole screen where there is none.
class RectTransform final : public Transform {
public:
    RectTransform();

    Vector2 AnchorMin{0.5f, 0.5f},
        AnchorMax{0.5f, 0.5f};  // a part of the rectangle above: (0, 0) is its lower left corner
    Vector2 Pivot{0.5f, 0.5f};  // the point of this rectangle that is placed, turned and scaled around
    Vector2 AnchoredPosition;   // of the pivot, from the same point of the anchored part
    Vector2 Size{100, 100};     // how much larger than the anchored part

    Rect Area() const;  // as large as it is now, seen from its own origin
    static RectTransform* Of(Transform* transform);
    static const RectTransform* Of(const Transform* transform);

protected:
    void Arrange() const override;
    void TakeOver(Vector3 localPosition) override;
};

constexpr float CanvasHeight = 1080;
Vector2 CanvasSize();  // the screen in canvas units: always 1080 high

// A new object with a rectangle, below a parent or at the top of the current scene.
SceneObject& CreateWidget(std::string name, Transform* parent = nullptr);

}  // namespace Ashvane::Engine
