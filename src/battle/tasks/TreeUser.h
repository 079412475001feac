#pragma once

#include "data/tables/Table.h"
#include "engine/animation/Fwd.h"

namespace Ashvane {

// A kind of monster that thinks by some tree, as the content describes it: what the tree's tasks may ask for.
struct TreeUser {
    const Tables::Table& Table;
    const Tables::Monster& Monster;
    const Engine::StateMachine* Machine;  // of its figure; may be none
};

}  // namespace Ashvane
