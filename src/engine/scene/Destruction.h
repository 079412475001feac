#pragma once

#include <memory>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane::Engine {

// What was destroyed: marked now, ended at the end of the frame. Memory lives until then, also after `DestroyNow`.
class Destruction {
public:
    void Mark(Tracked& thing);
    void EndNow(Tracked& thing);
    void RunMarked();  // the frame's last step; what is marked meanwhile ends in it too

private:
    void End(SceneObject& object);
    void End(Component& component);
    static void Announce(SceneObject& object);  // destroy callbacks, children first
    void Forget(SceneObject& object);
    static void Forget(Component& component);

    std::vector<Ref<Tracked>> m_Marked;
    std::vector<std::unique_ptr<Tracked>> m_Ended;
};

}  // namespace Ashvane::Engine
