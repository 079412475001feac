#pragma once

#include <optional>

#include "combat/Fwd.h"
#include "engine/base/Maths.h"

namespace Ashvane {

// What a hit came out of: a running ability, a bullet, a trap, an actor.
class IDamageCreator {
public:
    virtual ~IDamageCreator() = default;

    // Where its hits push, when they push everybody the same way. None: backwards, as the one who is hit sees it.
    virtual std::optional<Engine::Vector3> PushDirection() const { return std::nullopt; }
    virtual bool TriggerComboKill() const { return false; }  // kills by its area hits count for the slow motion
    virtual void OnAreaHit(IDamageTaker& taker) {}           // an area hit of its has reached him, hurt or not

    // By `Pinned`, for bullets and area hits that outlast it. One that is pooled waits for the last of them.
    virtual void Pin() {}
    virtual void Unpin() {}
};

}  // namespace Ashvane
