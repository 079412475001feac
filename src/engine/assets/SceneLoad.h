#pragma once

#include <memory>
#include <string_view>

#include "engine/scene/Scene.h"

namespace Ashvane::Engine {

// One scene change on its way. An empty one is never done; a failed one leaves the old scene standing.
class SceneLoad {
public:
    bool Done() const;  // the new scene stands, its callbacks have run
    bool Failed() const;
    Scene* Result() const;  // nullptr before that, and when it has been replaced
    bool Activate();        // may be asked every frame; true once the scene is active

private:
    friend class SceneChanges;
    std::shared_ptr<struct SceneLoadState> m_State;
};

// Changes right before the routines of the frame in which the scene is ready. `single`: the old scenes end.
// Of several that are ready together the one with the higher priority comes first.
SceneLoad LoadScene(std::string_view address, bool single = true, int priority = 100);

}  // namespace Ashvane::Engine
