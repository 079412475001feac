#pragma once

#include <memory>
#include <span>

#include "abilities/AbilityEnumerations.h"
#include "abilities/Fwd.h"
#include "combat/Fwd.h"
#include "combat/damage/IDamageCreator.h"
#include "core/events/NiceDelegate.h"
#include "engine/base/Tracked.h"
#include "engine/scene/Fwd.h"

namespace Ashvane {

// A running ability, as its kind, actions, passivities and triggers see it. All other code uses an `AbilityHandler`.
//
//     created -> acquired -> deprived -> no longer pinned -> back in its pool
//
// Delays, bullets, area hits and effects can outlast the ability: they keep it as `Pinned`. Once deprived, the ability
// isn't valid any more, but everything here except its director reads as before.
class IAbilityBehaviour : public Engine::Tracked, public IDamageCreator {
public:
    virtual bool IsValid() const = 0;
    virtual IDamageMaker* DamageMaker() const = 0;  // the maker of its hits; none once the maker is destroyed
    virtual AbilityDirector* Director() const = 0;  // the owner's; none once the owner is destroyed
    virtual VariableContainer& Variables() const = 0;
    virtual const Ashvane::AbilityAsset& AbilityAsset() const = 0;
    virtual AbilityTag& Tag() = 0;

    // Called by the ability's director.
    virtual void OnAcquire() = 0;
    virtual void OnDeprive() = 0;
    virtual void Release() = 0;
    virtual NiceDelegate<>& OnDepriveListener() = 0;  // raised once, while the ability is still valid

    virtual void ProcessSignal(AbilitySignal signal) = 0;
    virtual void RegisterSignal(AbilitySignal signal, Engine::Listener<> callback) = 0;
    virtual void UnRegisterSignal(AbilitySignal signal, const Engine::Listener<>& callback) = 0;

    // `target` is the target of the event that triggers the actions, or none. It may be destroyed during the actions.
    virtual void ProcessAction(std::span<const std::unique_ptr<AbilityAction>> actions, Engine::Tracked* target) = 0;
    virtual void ProcessAction(const AbilityAction& action, Engine::Tracked* target) = 0;

    Engine::Tracked* Owner() const;  // none once the owner is destroyed
    Engine::Transform* OwnerTransform() const;
    template <class T> T* OwnerAs() const { return dynamic_cast<T*>(Owner()); }  // none for an owner of another class

    std::optional<Engine::Vector3> PushDirection() const override;  // the direction in which the owner faces
    bool TriggerComboKill() const override;
    void OnAreaHit(IDamageTaker& taker) override;  // raises `GameEvent::AbilityHit`
};

}  // namespace Ashvane
