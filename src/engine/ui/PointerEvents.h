#pragma once

#include <memory>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Ref.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Pointer.h"

namespace Ashvane::Engine {

// Sends touch events to the objects under the fingers.
//
// A touch hits the topmost object and all its parents. The first of them that handles it gets the down, the others an
// enter. Sliding gives exits and enters. Lifting over the pressed object gives it an up, then a click; the others get
// an exit. Objects that were deactivated meanwhile get no events.
class PointerEvents {
public:
    void Step();  // the frame's input step

    // Ignores the fingers that are on the screen, and touches that begin within this time, in real seconds.
    void Rest(float seconds);

    Event<SceneObject*> Touched;  // a touch has begun on this object; nullptr when it hit none

private:
    using Chain = std::vector<Ref<SceneObject>>;
    struct Finger {
        std::unique_ptr<Pointer> Where;
        Ref<SceneObject> Pressed, Clicked;  // the objects that get the up and the click
        Chain Under;                        // the touched object first, then its parents
    };

    void Begin(int id, Vector2 position);
    void End(Finger& finger);
    void Look(Finger& finger);  // updates the objects under the finger
    static void Leave(Finger& finger, const Chain& now);
    Finger* Find(int id);
    static Chain Under(Vector2 position);

    std::vector<std::unique_ptr<Finger>> m_Fingers;
    float m_RestUntil = 0;  // real time
};

}  // namespace Ashvane::Engine
