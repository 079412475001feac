#pragma once

#include <concepts>
#include <memory>
#include <span>
#include <type_traits>

#include "abilities/IAbilityBehaviour.h"
#include "abilities/notifications/AbilityNotifyVerifier.h"
#include "core/pools/IPoolDisposable.h"
#include "core/pools/ObjectPool.h"

namespace Ashvane {

// An event that abilities wait for: a plain value that is passed on.
template <class TNotify>
concept IAbilityNotify = std::is_aggregate_v<TNotify>;

// An event that names the target of the actions.
template <class TNotify>
concept IAbilityNotifyHasTarget = IAbilityNotify<TNotify> && requires(const TNotify& notify) {
    { notify.Target() } -> std::convertible_to<Engine::Tracked*>;
};

template <IAbilityNotify TNotify> class AbilityNotifyVerifierOf;

// Waits for events of one kind on behalf of one ability, until that is deprived. `TNotify` describes one event. When it
// has a `Target()`, the actions get that as their target.
template <IAbilityNotify TNotify>
class AbilityNotifyListenerHandler : public Engine::Tracked,
                                     public IAbilityNotifyListenerHandler,
                                     public IPoolDisposable {
public:
    using Notify = TNotify;
    using Verifier = AbilityNotifyVerifierOf<TNotify>;

    template <class THandler> static THandler& For(IAbilityBehaviour& ability, const Verifier& verifier) {
        THandler& handler = ObjectPool<THandler>::Get();
        handler.m_Ability = &ability;
        handler.m_Verifier = &verifier;
        handler.m_Release = [](AbilityNotifyListenerHandler& over) {
            ObjectPool<THandler>::Release(static_cast<THandler*>(&over));
        };
        return handler;
    }
    void SetCallbacks(std::span<const std::unique_ptr<AbilityAction>> callbacks) override { m_Callbacks = callbacks; }
    void UnRegister() override { m_Release(*this); }  // listeners of a released object end by themselves
    void Dispose() override {}

protected:
    // Must be the last call in a handler: the actions may end the ability, and with it this handler.
    void Invoke(const TNotify& notify) {
        if (!m_Verifier->Verify(notify)) return;
        if constexpr (IAbilityNotifyHasTarget<TNotify>) {
            m_Ability->ProcessAction(m_Callbacks, notify.Target());
        } else {
            m_Ability->ProcessAction(m_Callbacks, nullptr);
        }
    }
    template <class TActor> TActor* OwnerAs() const { return m_Ability->OwnerAs<TActor>(); }

private:
    IAbilityBehaviour* m_Ability = nullptr;
    const Verifier* m_Verifier = nullptr;
    std::span<const std::unique_ptr<AbilityAction>> m_Callbacks;
    void (*m_Release)(AbilityNotifyListenerHandler&) = nullptr;
};

// Decides which of these events trigger the ability.
template <IAbilityNotify TNotify> class AbilityNotifyVerifierOf : public AbilityNotifyVerifier {
public:
    virtual bool Verify(const TNotify&) const { return true; }
};

// The same for handlers that need no further data.
template <class THandler> class AbilityNotifyVerifierWith : public AbilityNotifyVerifierOf<typename THandler::Notify> {
public:
    IAbilityNotifyListenerHandler& CreateHandler(IAbilityBehaviour& ability) const final {
        return THandler::template For<THandler>(ability, *this);
    }
};

}  // namespace Ashvane
