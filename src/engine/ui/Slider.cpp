#include "engine/ui/Slider.h"

#include <utility>

#include "engine/ui/Interface.h"

namespace Ashvane::Engine {

void Slider::SetValue(float value) {
    value = Clamp01(value);
    if (std::exchange(m_Value, value) == value) return;
    Show();
    Changed.Raise(value);
}

void Slider::Show() {
    if (Filling) Filling->Fill = m_Value;
    if (Knob) Knob->AnchorMin.x = Knob->AnchorMax.x = m_Value;
}

void Slider::Act(PointerChange change, Pointer& pointer) {
    if (change != PointerChange::Down && change != PointerChange::Move) return;
    const RectTransform* const way = RectTransform::Of(Knob ? Knob->Parent() : &GetTransform());
    if (way == nullptr) return;
    const Rect area = way->Area();
    const Vector2 touched = Interface::PointOn(*way, pointer.Position());
    if (area.Width > 0) SetValue((touched.x - area.X) / area.Width);
}

}  // namespace Ashvane::Engine
