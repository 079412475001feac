#pragma once

#include "abilities/AbilityHandler.h"
#include "combat/Fwd.h"
#include "core/events/EventDispatcher.h"

// What this folder raises for the whole game to hear.
namespace Ashvane::GameEvent {

struct AbilityHit {  // area hits and the bullets of abilities
    AbilityHandler Ability;
    IDamageTaker* Target = nullptr;
};
struct ControlBattleButtons {  // abilities that hide the hero
    bool DisplayControlButtons = false;
};

}  // namespace Ashvane::GameEvent
