#pragma once

#include <memory>
#include <string_view>

#include "engine/scene/Scene.h"

namespace Ashvane::Engine {

// A requested scene change. An empty one is never done; a failed one keeps the old scene.
class SceneLoad {
public:
    bool Done() const;  // the new scene is active and its OnSceneLoaded callbacks have run
    bool Failed() const;
    Scene* Result() const;  // nullptr before that, and after the scene was replaced
    bool Activate();        // true once the scene is active; may be called every frame

private:
    friend class SceneChanges;
    std::shared_ptr<struct SceneLoadState> m_State;
};

// Changes to the scene in the frame in which it is ready, right before the routines. `single` destroys the old scenes.
// When several scenes are ready, the one with the higher priority comes first.
SceneLoad LoadScene(std::string_view address, bool single = true, int priority = 100);

}  // namespace Ashvane::Engine
