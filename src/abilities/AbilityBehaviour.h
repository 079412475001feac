/*
 * Holds the state that all kinds of abilities share: the links to director, asset and damage
 * maker, the variables, the tag and the listeners. Validity and pins are counted apart:
 * `m_IsValid` says whether the ability still runs, `m_Pins` how many users still need the object.
 * Derived classes supply the way back to their pool.
 */
#pragma once

#include <array>

#include "abilities/AbilityDescriptor.h"
#include "abilities/AbilityTag.h"
#include "abilities/IAbilityBehaviour.h"
#include "core/pools/IPoolDisposable.h"
#include "engine/base/Ref.h"

namespace Ashvane {

// The base of all running abilities. The kinds are in `abilities/kinds`.
class AbilityBehaviour : public IAbilityBehaviour, public IPoolDisposable {
public:
    void Initialize(AbilityDirector& director, const Ashvane::AbilityAsset& asset, const AbilityDescriptor& descriptor,
                    IDamageMaker* damageMaker);

    bool IsValid() const final { return m_IsValid; }
    IDamageMaker* DamageMaker() const final { return m_DamageMaker.Get(); }
    // None once the director is destroyed, so callers check it even while the ability is valid.
    AbilityDirector* Director() const final { return m_Director.Get(); }
    // There is no null check here or in `AbilityAsset`: both may be called only between
    // `Initialize` and `Dispose`.
    VariableContainer& Variables() const final { return *m_Variables; }
    const Ashvane::AbilityAsset& AbilityAsset() const final { return *m_Asset; }
    AbilityTag& Tag() final { return m_Tag; }

    void Release() final;
    NiceDelegate<>& OnDepriveListener() final { return m_OnDeprive; }

    void ProcessSignal(AbilitySignal signal) final;
    void RegisterSignal(AbilitySignal signal, Engine::Listener<> callback) final;
    void UnRegisterSignal(AbilitySignal signal, const Engine::Listener<>& callback) final;

    void ProcessAction(std::span<const std::unique_ptr<AbilityAction>> actions, Engine::Tracked* target) final;
    void ProcessAction(const AbilityAction& action, Engine::Tracked* target) final;

    // Needs exactly one `Unpin` later; if that is left out, the ability never returns to its pool.
    void Pin() final { m_Pins++; }
    void Unpin() final;
    void Dispose() final;

protected:
    void DepriveSelf();               // for an ability whose time is over
    virtual void ReturnToPool() = 0;  // of the derived class

private:
    // The enumerator is the index, from 0 for `SkillActingBegin` to 2 for `SkillEnd`. A new signal
    // needs a larger array.
    NiceDelegate<>& Listeners(AbilitySignal signal) { return m_SignalListeners[std::size_t(signal)]; }

    bool m_IsValid = false;
    int m_Pins = 0;  // delays, bullets, area hits and effects that still use this ability
    Engine::Ref<IDamageMaker> m_DamageMaker;
    Engine::Ref<AbilityDirector> m_Director;
    VariableContainer* m_Variables = nullptr;  // borrowed from its pool
    const Ashvane::AbilityAsset* m_Asset = nullptr;
    AbilityTag m_Tag;
    NiceDelegate<> m_OnDeprive;
    std::array<NiceDelegate<>, 3> m_SignalListeners;
};

}  // namespace Ashvane
