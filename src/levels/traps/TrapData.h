#pragma once

#include "engine/assets/Asset.h"
#include "engine/scene/Layers.h"

namespace Ashvane {

// The settings of a trap. Times are in seconds; 0 or less means no wait.
class TrapData : public Engine::Asset {
public:
    float TriggerDuration = 0;  // from the trigger to the end of the time to leave
    float ColdDown = 0;         // pause after a strike
    float DamageDelay = 0;      // from the end of the time to leave to the strike
    float DamageToPlayer = 0, DamageToMonster = 0;
    Engine::Layers CanTriggeredLayers, CanDamagedLayers;  // layers that trigger the trap, and layers that it hurts
};

}  // namespace Ashvane
