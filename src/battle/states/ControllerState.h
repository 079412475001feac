#pragma once

#include "actors/Fwd.h"
#include "battle/Fwd.h"
#include "core/helpers/StateMachine.h"
#include "engine/base/Tracked.h"

namespace Ashvane {

// What the hero is at, and what his player can make of it.
class ControllerState : public State<PlayerActor, LocalPlayerController>, public Engine::Tracked {
public:
    void OnUpdate() override;  // each frame; tells his animations whether the player wants anything

protected:
    LocalPlayerInput& Input() const;
};

}  // namespace Ashvane
