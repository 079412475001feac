#pragma once

#include "engine/base/Tracked.h"
#include "ui/SceneLoadSystem.h"

namespace Ashvane {

// One way from room to room, as the player sees it. There is a new one for each change.
class ILevelLoadSchema : public Engine::Tracked {
public:
    virtual void Start(int levelRoomId, SceneLoadSystem::Callback callback) = 0;
};

}  // namespace Ashvane
