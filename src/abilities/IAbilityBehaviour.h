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

// An ability that runs for its owner: as its kind sees it, and its actions, passivities and triggers. Everybody else
// names it by an `AbilityHandler`.
//
//     made -> acquired -> deprived -> nothing goes on for it any more -> back in its pool
//
// Delays, bullets, area hits and effects on their way may outlast it: they keep it as `Pinned`. From being deprived on
// it isn't valid, yet everything here but its director reads as before.
class IAbilityBehaviour : public Engine::Tracked, public IDamageCreator {
public:
    virtual bool IsValid() const = 0;
    virtual IDamageMaker* DamageMaker() const = 0;  // in whose name it hurts; none once he is gone
    virtual AbilityDirector* Director() const = 0;  // of its owner; none once he is gone
    virtual VariableContainer& Variables() const = 0;
    virtual const Ashvane::AbilityAsset& AbilityAsset() const = 0;
    virtual AbilityTag& Tag() = 0;

    // By its director.
    virtual void OnAcquire() = 0;
    virtual void OnDeprive() = 0;
    virtual void Release() = 0;
    virtual NiceDelegate<>& OnDepriveListener() = 0;  // once, while it is still valid

    virtual void ProcessSignal(AbilitySignal signal) = 0;
    virtual void RegisterSignal(AbilitySignal signal, Engine::Listener<> callback) = 0;
    virtual void UnRegisterSignal(AbilitySignal signal, const Engine::Listener<>& callback) = 0;

    // The target: whom the event is about that calls for the actions, or none. It may end during them.
    virtual void ProcessAction(std::span<const std::unique_ptr<AbilityAction>> actions, Engine::Tracked* target) = 0;
    virtual void ProcessAction(const AbilityAction& action, Engine::Tracked* target) = 0;

    Engine::Tracked* Owner() const;  // none once he is gone
    Engine::Transform* OwnerTransform() const;
    template <class T> T* OwnerAs() const { return dynamic_cast<T*>(Owner()); }  // none when he is something else

    std::optional<Engine::Vector3> PushDirection() const override;  // where its owner faces
    bool TriggerComboKill() const override;
    void OnAreaHit(IDamageTaker& taker) override;  // raises `GameEvent::AbilityHit`
};

}  // namespace Ashvane
