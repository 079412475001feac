#pragma once

#include <memory>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane::Engine {

// Objects and components that `Destroy` marked. They end at the end of the frame, when memory is freed too, also after
// `DestroyNow`.
class Destruction {
public:
    void Mark(Tracked& thing);
    void EndNow(Tracked& thing);
    void RunMarked();  // the frame's last step; also ends what is marked meanwhile

private:
    void End(SceneObject& object);
    void End(Component& component);
    static void Announce(SceneObject& object);  // calls OnDestroy, children first
    void Forget(SceneObject& object);
    static void Forget(Component& component);

    std::vector<Ref<Tracked>> m_Marked;
    std::vector<std::unique_ptr<Tracked>> m_Ended;
};

}  // namespace Ashvane::Engine
