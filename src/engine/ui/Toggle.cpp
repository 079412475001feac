#include "engine/ui/Toggle.h"

#include <utility>

namespace Ashvane::Engine {

void Toggle::OnWake() {
    if (Mark) Mark->SetActive(m_On);
}

void Toggle::SetOn(bool on) {
    if (std::exchange(m_On, on) == on) return;
    if (Mark) Mark->SetActive(on);
    Changed.Raise(on);
}

void Toggle::Act(PointerChange change, Pointer&) {
    if (change == PointerChange::Click) SetOn(!m_On);
}

}  // namespace Ashvane::Engine
