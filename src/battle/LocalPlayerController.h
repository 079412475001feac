#pragma once

#include "actors/Fwd.h"
#include "core/helpers/StateMachine.h"

namespace Ashvane {

// Lets the hero do what his player wants.
class LocalPlayerController : public StateMachine<PlayerActor, LocalPlayerController> {
protected:
    StateType& GetDefaultState() override { return m_Idle; }

private:
    StateType m_Idle;
};

}  // namespace Ashvane
