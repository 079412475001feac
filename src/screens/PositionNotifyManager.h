#pragma once

#include "engine/base/Maths.h"
#include "engine/scene/Component.h"

namespace Ashvane {

// Where on the screen the signs of `PositionNotifier` stand.
class PositionNotifyManager : public Engine::Component {
public:
    static PositionNotifyManager* Instance() { return nullptr; }  // none unless the battle screen is there

    bool IsInScreenRect(Engine::Vector2 screenPoint) const { return false; }
};

}  // namespace Ashvane
