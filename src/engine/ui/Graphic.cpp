#include "engine/ui/Graphic.h"

#include "engine/loop/Time.h"
#include "engine/scene/LiveList.h"
#include "engine/ui/RectTransform.h"

namespace Ashvane::Engine {

float Graphic::Alpha() const {
    const float passed = Time::Now() - m_FadeStart;
    return passed < m_FadeLength ? Lerp(m_FadeFrom, m_FadeTo, passed / m_FadeLength) : m_FadeTo;
}

void Graphic::FadeAlpha(float target, float seconds) {
    m_FadeFrom = Alpha();
    m_FadeTo = target;
    m_FadeStart = Time::Now();
    m_FadeLength = seconds;
}

void Graphic::SetTrackTint(Color tint) {
    Tint = {tint.r, tint.g, tint.b, Tint.a};
    SetAlpha(tint.a);
}

Rect Graphic::Area() const {
    const RectTransform* const transform = RectTransform::Of(&GetTransform());
    return transform != nullptr ? transform->Area() : Rect{};
}

void Graphic::OnEnable() { LiveList<Graphic>::Enter(*this); }
void Graphic::OnDisable() { LiveList<Graphic>::Leave(*this); }

}  // namespace Ashvane::Engine
