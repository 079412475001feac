/*
 * Leads the abilities of one owner from creation to their end. `CreateHandler` only prepares an
 * ability, `Acquire` lists and starts it, and `Deprive` unlists it, tells the listeners and
 * releases it. The list holds plain pointers, so an ability must leave it before it can return to
 * its pool.
 */
#include "abilities/AbilityDirector.h"

#include <algorithm>

#include "abilities/AbilityAsset.h"
#include "abilities/AbilityCatalogue.h"
#include "abilities/IAbilityBehaviour.h"
#include "combat/damage/IDamageMaker.h"
#include "core/pools/ListPool.h"
#include "core/pools/Pinned.h"
#include "engine/scene/Component.h"

namespace Ashvane {

AbilityDirector::AbilityDirector(Engine::Tracked& owner) : m_Owner(&owner) { m_Abilities.reserve(DefaultCapacity); }

Engine::Transform* AbilityDirector::Transform() const {
    const auto* const component = dynamic_cast<const Engine::Component*>(Owner());
    return component != nullptr ? &component->GetTransform() : nullptr;
}

// A `dynamic_cast` of null gives null, so a destroyed owner needs no check of its own.
IDamageMaker* AbilityDirector::DamageMaker() const { return dynamic_cast<IDamageMaker*>(Owner()); }

AbilityHandler AbilityDirector::CreateHandler(const AbilityDescriptor& descriptor, IDamageMaker* damageMaker) {
    const AbilityAsset* const asset = m_IsClearing ? nullptr : AbilityCatalogue::TryGet(descriptor.ID);
    if (asset == nullptr) return AbilityHandler::Empty;
    return AbilityHandler(&asset->CreateBehaviour(*this, descriptor, damageMaker));
}

void AbilityDirector::Acquire(IAbilityBehaviour& ability) {
    // Without the pin, such an ability could be back in its pool when `OnAbilityAcquire` is raised
    // for it.
    const Pinned<IAbilityBehaviour> run = &ability;  // some abilities end while they are acquired
    m_Abilities.push_back(&ability);
    ability.OnAcquire();
    OnAbilityAcquire.Invoke(ability);
}

void AbilityDirector::Deprive(IAbilityBehaviour& ability) {
    // Removing it first makes a nested call from one of the callbacks below return here, so the
    // end is announced once.
    if (std::erase(m_Abilities, &ability) == 0) return;
    OnAbilityDeprive.Invoke(ability);
    ability.OnDepriveListener().Invoke();
    ability.OnDeprive();
    // Comes last, because it clears the listeners and may hand the object back to its pool.
    ability.Release();
}

void AbilityDirector::RegisterSignal(AbilitySignal signal, Engine::Listener<IAbilityBehaviour&> callback) {
    Listeners(signal).AddListener(std::move(callback));
}

void AbilityDirector::UnRegisterSignal(AbilitySignal signal, const Engine::Listener<IAbilityBehaviour&>& callback) {
    Listeners(signal).RemoveListener(callback);
}

void AbilityDirector::Destroy() {
    m_IsClearing = true;
    OnDestroy.Invoke();
    // `Deprive` changes `m_Abilities`, so the loop walks a copy. If the end of one ability also
    // ends another, the copy still names that one, but `Deprive` ignores it as it is no longer
    // listed.
    auto abilities = ListPool<IAbilityBehaviour*>::Get();
    abilities = m_Abilities;
    for (IAbilityBehaviour* ability : abilities) Deprive(*ability);
    ListPool<IAbilityBehaviour*>::Release(std::move(abilities));
    m_IsClearing = false;
}

}  // namespace Ashvane
