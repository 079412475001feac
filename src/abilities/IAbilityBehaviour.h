#pragma once

#include "abilities/Fwd.h"
#include "combat/Fwd.h"
#include "combat/damage/IDamageCreator.h"

namespace Ashvane {

// An ability that runs for its owner. Pooled: kept as a `Lease`.
class IAbilityBehaviour : public IDamageCreator {
public:
    virtual AbilityDirector& Director() const = 0;
    virtual VariableContainer& Variables() const = 0;
    virtual const Ashvane::AbilityAsset& AbilityAsset() const = 0;
    virtual const AbilityTag& Tag() const = 0;
    virtual bool IsInDamageDetector(const IDamageTaker& target) const { return false; }

    std::optional<Engine::Vector3> PushDirection() const override;  // where its owner faces
    bool TriggerComboKill() const override;
    void OnAreaHit(IDamageTaker& taker) override;  // raises `GameEvent::AbilityHit`
};

}  // namespace Ashvane
