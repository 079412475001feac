#include "engine/ui/Toggle.h"

#include <utility>

namespace Ashvane::Engine {

void Toggle::OnWake() {
    if (Tick) Tick->SetActive(m_On);
}

void Toggle::SetOn(bool on) {
    if (std::exchange(m_On, on) == on) return;
    if (Tick) Tick->SetActive(on);
    Changed.Raise(on);
}

void Toggle::Act(PointerChange change, Pointer&) {
    if (change == PointerChange::Click) SetOn(!m_On);
}

}  // namespace Ashvane::Engine
