/*
 * Runs the life of a pooled ability. `Initialize` makes it valid and borrows its variables,
 * `Release` ends it, and the object returns to its pool once it is both invalid and unpinned.
 * Signals and actions run under a pin, so a callback may end the ability while the calling method
 * still uses it.
 */
#include "abilities/AbilityBehaviour.h"

#include <utility>

#include "abilities/AbilityAsset.h"
#include "abilities/AbilityDirector.h"
#include "abilities/ActionChain.h"
#include "abilities/actions/AbilityAction.h"
#include "combat/damage/IDamageMaker.h"
#include "core/pools/ObjectPool.h"
#include "core/pools/Pinned.h"
#include "variables/VariableContainer.h"

namespace Ashvane {

void AbilityBehaviour::Initialize(AbilityDirector& director, const Ashvane::AbilityAsset& asset,
                                  const AbilityDescriptor& descriptor, IDamageMaker* damageMaker) {
    m_Director = &director;
    m_DamageMaker = damageMaker;
    m_Asset = &asset;
    m_Variables = &ObjectPool<VariableContainer>::Get();
    m_Variables->Initialize(asset.Variables);
    m_Tag = {descriptor.SkillType, descriptor.GodType, asset.DamageTag};
    m_IsValid = true;
}

void AbilityBehaviour::Release() {
    // The flag is cleared before anything else, so a second or nested call stops here and can't
    // return the object twice.
    if (!std::exchange(m_IsValid, false)) return;
    m_OnDeprive.Clear();
    for (NiceDelegate<>& listeners : m_SignalListeners) listeners.Clear();
    if (m_Pins == 0) ReturnToPool();
}

void AbilityBehaviour::Unpin() {
    // With two pins at the time of `Release`, the first `Unpin` leaves one and does nothing, and
    // the second reaches 0 and returns the object.
    if (--m_Pins == 0 && !m_IsValid) ReturnToPool();
}

void AbilityBehaviour::Dispose() {
    // The variables, asset and director are dropped here and not in `Release`, so code that pins
    // an ended ability can still read them.
    ObjectPool<VariableContainer>::Release(std::exchange(m_Variables, nullptr));
    m_Director = nullptr;
    m_DamageMaker = nullptr;
    m_Asset = nullptr;
    m_Tag = {};
}

void AbilityBehaviour::DepriveSelf() {
    if (AbilityDirector* const director = Director()) director->Deprive(*this);
}

void AbilityBehaviour::ProcessSignal(AbilitySignal signal) {
    const Pinned<AbilityBehaviour> self = this;
    Listeners(signal).Invoke();
    // The director hears the signal after the ability's own listeners, even when one of them has
    // just deprived the ability.
    if (AbilityDirector* const director = Director()) director->ProcessSignal(*this, signal);
}

void AbilityBehaviour::RegisterSignal(AbilitySignal signal, Engine::Listener<> callback) {
    Listeners(signal).AddListener(std::move(callback));
}

void AbilityBehaviour::UnRegisterSignal(AbilitySignal signal, const Engine::Listener<>& callback) {
    Listeners(signal).RemoveListener(callback);
}

void AbilityBehaviour::ProcessAction(std::span<const std::unique_ptr<AbilityAction>> actions, Engine::Tracked* target) {
    const Pinned<AbilityBehaviour> self = this;  // an action may deprive this ability
    const ActionChain chain(AbilityAsset());
    const Engine::Lease<Engine::Tracked> left = target;
    for (const auto& action : actions) {
        // The chain and the target are asked again before each action, because an earlier action
        // may have changed either.
        if (chain.GoesOn()) action->Invoke(*this, left.Get());
    }
}

void AbilityBehaviour::ProcessAction(const AbilityAction& action, Engine::Tracked* target) {
    const Pinned<AbilityBehaviour> self = this;
    const ActionChain chain(AbilityAsset());
    if (chain.GoesOn()) action.Invoke(*this, target);
}

}  // namespace Ashvane
