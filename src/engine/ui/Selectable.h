#pragma once

#include "engine/base/Ref.h"
#include "engine/scene/Component.h"
#include "engine/ui/Pointer.h"

namespace Ashvane::Engine {

enum class PointerChange { Down, Move, Up, Click, Enter, Exit };  // Move: each frame, for who got the down

// Something that fingers use. A class that derives from one may handle the pointer interfaces too: it gets each event
// after the base has.
class Selectable : public Component {
public:
    bool Interactable = true;  // false: it takes the touches, and nothing happens

    void Take(PointerChange change, Pointer& pointer);  // from the frame's pointer events
    bool IsPressed() const { return m_Finger && m_Over; }

protected:
    virtual void Act(PointerChange, Pointer&) {}  // only while it is interactable

private:
    Ref<Pointer> m_Finger;  // that pressed it
    bool m_Over = false;
};

}  // namespace Ashvane::Engine
