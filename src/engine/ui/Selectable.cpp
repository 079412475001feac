#include "engine/ui/Selectable.h"

namespace Ashvane::Engine {

void Selectable::Take(PointerChange change, Pointer& pointer) {
    const bool own = m_Finger == &pointer;
    if (change == PointerChange::Down) m_Finger = &pointer, m_Over = true;
    if (own && change == PointerChange::Enter) m_Over = true;
    if (own && change == PointerChange::Exit) m_Over = false;
    if (own && change == PointerChange::Up) m_Finger = nullptr;
    if (Interactable) Act(change, pointer);
}

}  // namespace Ashvane::Engine
