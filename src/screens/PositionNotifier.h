#pragma once

#include "engine/scene/Component.h"

namespace Ashvane {

enum class NotifyObjectType { Monster, Flagstone, Door, Npc };

// Shows at the edge of the screen where something is that lies outside.
class PositionNotifier : public Engine::Component {
public:
    void SetData(NotifyObjectType objectType, Engine::Transform& checkingObj) {}
};

}  // namespace Ashvane
