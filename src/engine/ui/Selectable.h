#pragma once

#include "engine/base/Ref.h"
#include "engine/scene/Component.h"
#include "engine/ui/Pointer.h"

namespace Ashvane::Engine {

// Move: sent every frame to the object that got the down
enum class PointerChange { Down, Move, Up, Click, Enter, Exit };

// Base of interactive UI components. A derived class may implement the pointer interfaces too; it gets each event after
// this base has handled it.
class Selectable : public Component {
public:
    bool Interactable = true;  // false: it takes touches, but ignores them

    void Take(PointerChange change, Pointer& pointer);  // called by PointerEvents
    bool IsPressed() const { return m_Finger && m_Over; }

protected:
    virtual void Act(PointerChange, Pointer&) {}  // called only while Interactable is true

private:
    Ref<Pointer> m_Finger;  // the finger that pressed it
    bool m_Over = false;
};

}  // namespace Ashvane::Engine
