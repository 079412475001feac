#pragma once

#include <memory>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Ref.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Pointer.h"

namespace Ashvane::Engine {

// Tells the objects under the fingers what happens to them.
//
// The topmost object and all above it in the tree are touched. The first of these that handles it gets the down, the
// others an enter. Sliding gives exits and enters. Lifting over the pressed object gives it an up, then the click; the
// others get an exit. Whatever is deactivated meanwhile hears nothing more.
class PointerEvents {
public:
    void Step();  // the frame's input step

    void Rest(float seconds);  // touches that begin within this real time count for nothing

    Event<SceneObject*> Touched;  // a finger came down on this object, or beside all of them: nullptr

private:
    using Chain = std::vector<Ref<SceneObject>>;
    struct Finger {
        std::unique_ptr<Pointer> Where;
        Ref<SceneObject> Pressed, Clicked;  // who gets the up and the click
        Chain Under;                        // the hit object first, then what is above it
    };

    void Begin(int id, Vector2 position);
    void End(Finger& finger);
    void Look(Finger& finger);  // what lies under it now
    static void Leave(Finger& finger, const Chain& now);
    Finger* Find(int id);
    static Chain Under(Vector2 position);

    std::vector<std::unique_ptr<Finger>> m_Fingers;
    float m_RestUntil = 0;  // real time
};

}  // namespace Ashvane::Engine
