#pragma once

#include "engine/scene/Component.h"

namespace Ashvane {

class RewardGenPoint : public Engine::Component {};  // marks the place of a room's reward

}  // namespace Ashvane
