#pragma once

#include "abilities/Fwd.h"
#include "actors/Fwd.h"
#include "data/rows/Enumerations.h"

namespace Ashvane {

// The energy of the god who helps the hero, and the skills that it feeds.
class GodlikeDirector {
public:
    explicit GodlikeDirector(PlayerActor&) {}

    void Acquire(Tables::GodType godType, int godlike, int godlikeEx, IAbilityBehaviour* giver) {}
    void Deprive() {}
    void Clear() { Deprive(); }
};

}  // namespace Ashvane
