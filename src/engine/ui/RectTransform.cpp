#include "engine/ui/RectTransform.h"

#include <memory>
#include <utility>

#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/scene/Objects.h"

namespace Ashvane::Engine {

namespace {

Rect CanvasArea() {
    const Vector2 size = CanvasSize();
    return {-size.x / 2, -size.y / 2, size.x, size.y};
}

}  // namespace

RectTransform::RectTransform() { SetArranged(); }

RectTransform* RectTransform::Of(Transform* transform) {
    return transform != nullptr && transform->IsArranged() ? static_cast<RectTransform*>(transform) : nullptr;
}
const RectTransform* RectTransform::Of(const Transform* transform) { return Of(const_cast<Transform*>(transform)); }

// Computed at each call, from the top down, since a change of the public fields isn't noticed.
Rect RectTransform::Area() const {
    const RectTransform* const above = Of(Parent());
    const Rect around = above != nullptr ? above->Area() : CanvasArea();
    const float width = around.Width * (AnchorMax.x - AnchorMin.x) + Size.x;
    const float height = around.Height * (AnchorMax.y - AnchorMin.y) + Size.y;
    const float x = around.X + around.Width * std::lerp(AnchorMin.x, AnchorMax.x, Pivot.x) + AnchoredPosition.x;
    const float y = around.Y + around.Height * std::lerp(AnchorMin.y, AnchorMax.y, Pivot.y) + AnchoredPosition.y;
    if (x != m_LocalPosition.x || y != m_LocalPosition.y) {
        m_LocalPosition.x = x, m_LocalPosition.y = y;
        Changed();
    }
    return {-Pivot.x * width, -Pivot.y * height, width, height};
}

void RectTransform::Arrange() const { Area(); }

void RectTransform::TakeOver(Vector3 localPosition) {
    Area();
    AnchoredPosition += Vector2{localPosition.x - m_LocalPosition.x, localPosition.y - m_LocalPosition.y};
}

Vector2 CanvasSize() {
    const float height = Camera::CanvasHeight();
    return {height * float(Screen::Width()) / float(std::max(Screen::Height(), 1)), height};
}

SceneObject& CreateWidget(std::string name, Transform* parent) {
    return AddToScene(std::make_unique<SceneObject>(std::move(name), std::make_unique<RectTransform>()), parent);
}

}  // namespace Ashvane::Engine
