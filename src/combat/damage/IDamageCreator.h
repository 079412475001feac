#pragma once

#include <optional>

#include "engine/base/Maths.h"

namespace Ashvane {

// What a hit came out of: a running ability, a bullet, a trap, an actor.
class IDamageCreator {
public:
    virtual ~IDamageCreator() = default;

    // Where its hits push, when they push everybody the same way. None: backwards, as the one who is hit sees it.
    virtual std::optional<Engine::Vector3> PushDirection() const { return std::nullopt; }
};

}  // namespace Ashvane
