#pragma once

#include "actors/Fwd.h"

namespace Ashvane {

// The buffs of one actor.
class BuffDirector {
public:
    explicit BuffDirector(Actor&) {}
    void Clear() {}
};

}  // namespace Ashvane
