#pragma once

#include "engine/base/Maths.h"
#include "engine/base/Tracked.h"
#include "engine/scene/Fwd.h"

namespace Ashvane::Engine {

// One finger on the screen. Exists as long as the touch; the mouse counts as a finger while its button is held.
class Pointer : public Tracked {
public:
    Pointer(int id, Vector2 position) : m_Id(id), m_Position(position), m_Began(position) {}

    int Id() const { return m_Id; }
    Vector2 Position() const { return m_Position; }  // pixels from the lower left corner
    Vector2 Began() const { return m_Began; }

    // Lets one component use the touch alone, such as a list that is dragged. Everything under the finger gets an exit
    // and no further events.
    void Take() { m_Taken = true; }

private:
    friend class PointerEvents;

    int m_Id;
    Vector2 m_Position, m_Began;
    bool m_Taken = false;
};

// Interfaces of components that handle touches. They are called while the component is enabled.
class PointerDown {
public:
    virtual ~PointerDown() = default;
    virtual void OnPointerDown(Pointer&) = 0;
};
class PointerUp {
public:
    virtual ~PointerUp() = default;
    virtual void OnPointerUp(Pointer&) = 0;
};
class PointerClick {
public:
    virtual ~PointerClick() = default;
    virtual void OnPointerClick(Pointer&) = 0;
};
class PointerEnter {
public:
    virtual ~PointerEnter() = default;
    virtual void OnPointerEnter(Pointer&) = 0;
};
class PointerExit {
public:
    virtual ~PointerExit() = default;
    virtual void OnPointerExit(Pointer&) = 0;
};

}  // namespace Ashvane::Engine
