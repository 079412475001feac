#include "engine/ui/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/LiveList.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Interface.h"
#include "engine/ui/ListLayout.h"

namespace Ashvane::Engine {

void ScrollView::OnEnable() { LiveList<ScrollView>::Enter(*this); }

void ScrollView::OnDisable() {
    LiveList<ScrollView>::Leave(*this);
    m_Finger = nullptr;
}

Rect ScrollView::Area() const {
    const RectTransform* const transform = RectTransform::Of(&GetTransform());
    return transform != nullptr ? transform->Area() : Rect{};
}

float ScrollView::Hidden() const {
    const auto* const list = Content->Object().Get<ListLayout>();
    return std::max((list != nullptr ? list->Height() : Content->Area().Height) - Area().Height, 0.0f);
}

void ScrollView::OnPointerEnter(Pointer& pointer) {
    if (m_Finger) return;
    const Rect area = Area();
    const Vector2 began = Interface::PointOn(GetTransform(), pointer.Began());
    const bool inside =
        began.x >= area.X && began.x < area.X + area.Width && began.y >= area.Y && began.y < area.Y + area.Height;
    if (!inside) return;  // the touch began outside and slid in
    m_Finger = &pointer;
    m_Drags = false;
}

void ScrollView::Drag(float hidden) {
    constexpr float Slack = 20;  // canvas units that a finger may move before the drag begins
    const float height = Interface::PointOn(GetTransform(), m_Finger->Position()).y;
    const float began = Interface::PointOn(GetTransform(), m_Finger->Began()).y;
    if (!m_Drags && std::abs(height - began) > Slack) {
        m_Finger->Take();
        m_Drags = true;
        m_From = Vertical, m_Grip = began + std::copysign(Slack, height - began);
    }
    if (m_Drags) Vertical = Clamp01(m_From - (height - m_Grip) / hidden);
}

void ScrollView::Arrange() {
    if (!Content) return;
    const float hidden = Hidden();
    if (m_Finger && hidden > 0) Drag(hidden);
    const Rect area = Area(), content = Content->Area();
    const float wanted = area.Y + area.Height + (1 - Clamp01(Vertical)) * hidden;
    const float top = GetTransform().ToLocal(Content->ToWorld({0, content.Y + content.Height, 0})).y;
    if (std::abs(wanted - top) > 0.01f) Content->AnchoredPosition.y += wanted - top;
}

}  // namespace Ashvane::Engine
