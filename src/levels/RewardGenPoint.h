#pragma once

#include "engine/scene/Component.h"

namespace Ashvane {

class RewardGenPoint : public Engine::Component {};  // where a room's reward lies

}  // namespace Ashvane
