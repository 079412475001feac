#pragma once

#include "engine/base/Tracked.h"
#include "ui/SceneLoadSystem.h"

namespace Ashvane {

// A transition from one room to the next. Each change of rooms creates a new one.
class ILevelLoadSchema : public Engine::Tracked {
public:
    virtual void Start(int levelRoomId, SceneLoadSystem::Callback callback) = 0;
};

}  // namespace Ashvane
