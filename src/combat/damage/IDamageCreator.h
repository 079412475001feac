#pragma once

#include <optional>

#include "combat/Fwd.h"
#include "engine/base/Maths.h"

namespace Ashvane {

// The source of a hit: a running ability, a bullet, a trap or an actor.
class IDamageCreator {
public:
    virtual ~IDamageCreator() = default;

    // Direction of the knock-back for hits with `RetreatAbsolute`. std::nullopt: the taker is pushed backwards.
    virtual std::optional<Engine::Vector3> PushDirection() const { return std::nullopt; }
    virtual bool TriggerComboKill() const { return false; }  // kills by its area hits count for the slow motion
    virtual void OnAreaHit(IDamageTaker& taker) {}           // called for each target of its area hits, hurt or not

    // `Pinned` calls these for bullets and area hits that outlast the creator. A pooled creator returns to its pool
    // after the last `Unpin`.
    virtual void Pin() {}
    virtual void Unpin() {}
};

}  // namespace Ashvane
