#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/assets/SceneLoad.h"
#include "engine/base/Event.h"

namespace Ashvane::Engine {

// Scenes that were asked for, and their turn in the frame.
class SceneChanges {
public:
    SceneLoad Begin(std::string_view address, bool single, int priority);
    void RunReady();  // the frame's scene step

    // The new scene's objects are awake and enabled; what is built from a whole scene is built now (navigation).
    Event<Scene&> Standing;

private:
    void Change(SceneLoadState& load);

    std::vector<std::shared_ptr<SceneLoadState>> m_Ready;
};

}  // namespace Ashvane::Engine
