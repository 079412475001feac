#pragma once

#include "actors/Fwd.h"
#include "battle/Fwd.h"
#include "core/helpers/StateMachine.h"
#include "engine/base/Tracked.h"

namespace Ashvane {

// A state of the hero, with the actions that the player can begin in it.
class ControllerState : public State<PlayerActor, LocalPlayerController>, public Engine::Tracked {
public:
    void OnUpdate() override;  // called each frame; tells the animator whether there is any input

protected:
    LocalPlayerInput& Input() const;
};

}  // namespace Ashvane
