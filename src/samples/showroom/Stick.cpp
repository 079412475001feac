/*
 * Turns the finger's place into a pull, which callers read through `Pull` and which places the
 * knob each frame.
 */
#include "samples/showroom/Stick.h"

#include <algorithm>

#include "engine/ui/Interface.h"

namespace Ashvane {

using namespace Engine;

Vector2 Stick::Pull() const {
    if (!m_Finger) return {};
    const Vector2 pull = Interface::PointOn(GetTransform(), m_Finger->Position()) / Reach;
    // Only pulls beyond `Reach` are shortened: length 2.5 becomes 1, while 0.5 stays.
    return pull / std::max(Length(pull), 1.0f);
}

void Stick::OnFrame() { Knob->AnchoredPosition = Pull() * Reach; }

}  // namespace Ashvane
