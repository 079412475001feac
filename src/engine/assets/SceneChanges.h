#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/assets/SceneLoad.h"
#include "engine/base/Event.h"

namespace Ashvane::Engine {

// The scenes that were requested, and the frame's scene step, which changes to them.
class SceneChanges {
public:
    SceneLoad Begin(std::string_view address, bool single, int priority);
    void RunReady();  // the frame's scene step

    // Raised when the new scene's objects are awake and enabled, to build what needs the whole scene, such as
    // navigation.
    Event<Scene&> Standing;

private:
    void Change(SceneLoadState& load);

    std::vector<std::shared_ptr<SceneLoadState>> m_Ready;
};

}  // namespace Ashvane::Engine
