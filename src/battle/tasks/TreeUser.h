#pragma once

#include "data/tables/Table.h"
#include "engine/animation/Fwd.h"

namespace Ashvane {

// A kind of monster that uses a behaviour tree, for checks of what the tree's tasks need.
struct TreeUser {
    const Tables::Table& Table;
    const Tables::Monster& Monster;
    const Engine::StateMachine* Machine;  // the figure's state machine; may be none
};

}  // namespace Ashvane
