/*
 * Ties a set of actions to an event for as long as an ability lasts. On acquisition the ability
 * enables its passive effects, starts its timer if it has a duration, and registers a handler that
 * waits for the event. On deprivation it gives the handler up again.
 */
#include <utility>

#include <fmt/format.h>

#include "abilities/kinds/DescribeAbilityKinds.h"
#include "abilities/notifications/AbilityNotifyListener.h"
#include "core/pools/ObjectPool.h"

namespace Ashvane {

// Runs actions when an event of the fight happens.
class Ability_NotifyDriven : public TimedAbilityAsset {
public:
    AbilityNotifyListener Listener;

    std::string FindEmptyList() const override;

protected:
    AbilityBehaviour& TakeBehaviour() const override;
};

class AbilityOfBehaviourNotifyDriven : public TimedAbility {
public:
    void OnAcquire() override;
    void OnDeprive() override;

protected:
    void ReturnToPool() override { ObjectPool<AbilityOfBehaviourNotifyDriven>::Release(this); }

private:
    const Ability_NotifyDriven& Asset() const { return static_cast<const Ability_NotifyDriven&>(AbilityAsset()); }

    // Set only between acquisition and deprivation, and null when the asset has no verifier.
    IAbilityNotifyListenerHandler* m_ListenerHandler = nullptr;
};

DESCRIBE(AbilityNotifyListener, (), Verifier, Callbacks);
DESCRIBE(Ability_NotifyDriven, (TimedAbilityAsset), Listener, Passivity);

CONTENT_KIND(Engine::Asset, Ability_NotifyDriven);

std::string Ability_NotifyDriven::FindEmptyList() const {
    const std::string_view list = Listener.Verifier != nullptr ? Listener.Verifier->EmptyCondition() : "";
    // The verifier's answer is extended to a path from the asset: "X" becomes
    // "Listener/Verifier/X". An empty result means that nothing was found.
    return list.empty() ? "" : fmt::format("Listener/Verifier/{}", list);
}

AbilityBehaviour& Ability_NotifyDriven::TakeBehaviour() const {
    return ObjectPool<AbilityOfBehaviourNotifyDriven>::Get();
}

void AbilityOfBehaviourNotifyDriven::OnAcquire() {
    EnablePassivity();
    // Without a positive duration no timer runs, and the ability keeps listening until it is
    // deprived.
    if (ReadDuration() > 0) StartTimer();
    if (Asset().Listener.Verifier != nullptr) {
        // `CreateHandler` also sets the callbacks, so they are in place before the handler can
        // receive an event.
        m_ListenerHandler = &Asset().Listener.CreateHandler(*this);
        m_ListenerHandler->Register();
    }
    ShowEffect();
}

void AbilityOfBehaviourNotifyDriven::OnDeprive() {
    TimedAbility::OnDeprive();
    // The pointer is cleared because this object is reused: a later asset without a verifier would
    // otherwise unregister a handler that it no longer holds.
    if (m_ListenerHandler != nullptr) std::exchange(m_ListenerHandler, nullptr)->UnRegister();
}

}  // namespace Ashvane
