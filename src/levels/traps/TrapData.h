#pragma once

#include "engine/assets/Asset.h"
#include "engine/scene/Layers.h"

namespace Ashvane {

// How a trap works. Times are in seconds; none is waited for at 0 or less.
class TrapData : public Engine::Asset {
public:
    float TriggerDuration = 0;  // from the step on it to the strike
    float ColdDown = 0;         // before it can strike again
    float DamageDelay = 0;      // once nobody can run from the strike any more
    float DamageToPlayer = 0, DamageToMonster = 0;
    Engine::Layers CanTriggeredLayers, CanDamagedLayers;  // whom it notices, and whom it hurts
};

}  // namespace Ashvane
