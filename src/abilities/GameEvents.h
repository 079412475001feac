#pragma once

#include "abilities/AbilityHandler.h"
#include "combat/Fwd.h"
#include "core/events/EventDispatcher.h"

// Global events that this folder raises.
namespace Ashvane::GameEvent {

struct AbilityHit {  // area hits and the bullets of abilities
    AbilityHandler Ability;
    IDamageTaker* Target = nullptr;
};
struct ControlBattleButtons {  // raised by abilities that hide the hero
    bool DisplayControlButtons = false;
};

}  // namespace Ashvane::GameEvent
