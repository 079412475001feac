#pragma once

#include <array>
#include <string>

#include "abilities/AbilityHandler.h"
#include "battle/InputStages.h"
#include "combat/Fwd.h"
#include "core/events/EventDispatcher.h"
#include "data/Fwd.h"
#include "levels/Fwd.h"

// What the whole game may hear of. The names of who raises an event stand beside it.
namespace Ashvane::GameEvent {

struct AbilityHit {  // area hits and the bullets of abilities
    AbilityHandler Ability;
    IDamageTaker* Target = nullptr;
};

struct BossBloodActiveEvent {  // a boss: shows the health bar with its name, or hides it
    bool Active = false;
    std::string Name;
};
struct BossBloodUpdateEvent {
    float Percent = 0;  // 0 to 1
};

struct ControlBattleButtons {  // abilities that hide the hero
    bool DisplayControlButtons = false;
};
struct InputStageChanged {  // an object that the hero can use
    InputStage Stage = InputStage::None;
    bool HasExtraEvent = false;  // it can be used in a second way
    Ashvane::InteractiveType InteractiveType = Ashvane::InteractiveType::Common;
    std::array<std::string, 2> Tips;  // of both ways
};
struct RecoverInputStage {};  // he has left it

// The fight of a room.
struct EncounterBattleBegin {};
struct EncounterBattleEnd {};
struct LevelCompleted {
    GameLevelRoom* LevelRoom = nullptr;
};
struct MonsterDeadBegin {
    MonsterActor* Monster = nullptr;
};
struct MonsterDeadEnd {
    MonsterActor* Monster = nullptr;
};

// The way into the next scene, in this order.
struct LoadAllow {};          // the loading screen covers everything
struct LoadFinish {};         // the hero stands in the new scene
struct LoadingViewFinish {};  // the loading screen has left
struct LevelLoadCompleted {};

struct RoleLevelUp {  // rewards of the new level included
    Ashvane::RoleInformation* RoleInformation = nullptr;
};

}  // namespace Ashvane::GameEvent
