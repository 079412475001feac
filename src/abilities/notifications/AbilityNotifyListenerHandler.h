#pragma once

#include <concepts>
#include <memory>
#include <span>

#include "abilities/AbilityDirector.h"
#include "abilities/IAbilityBehaviour.h"
#include "abilities/notifications/AbilityNotifyVerifier.h"
#include "core/pools/IPoolDisposable.h"
#include "core/pools/ObjectPool.h"
#include "engine/base/Ref.h"

namespace Ashvane {

// An event that names the target of the actions.
template <class TNotify>
concept IAbilityNotifyHasTarget = requires(const TNotify& notify) {
    { notify.Target() } -> std::convertible_to<Engine::Tracked*>;
};

template <class TNotify> class AbilityNotifyVerifierOf;

// Waits for happenings of one kind, for one ability, as long as that is held. `TNotify` says what there is to know of
// one; the actions are done to its `Target()`, if it has one.
template <class TNotify>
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
    void UnRegister() override { m_Release(*this); }  // whatever it listens to forgets it then
    void Dispose() override {}

protected:
    // The last thing that a handler does: the actions may end its ability, and so itself.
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

// Chooses among these happenings.
template <class TNotify> class AbilityNotifyVerifierOf : public AbilityNotifyVerifier {
public:
    virtual bool Verify(const TNotify&) const { return true; }
};

// The same, for handlers that need nothing else to wait for them.
template <class THandler> class AbilityNotifyVerifierWith : public AbilityNotifyVerifierOf<typename THandler::Notify> {
public:
    IAbilityNotifyListenerHandler& CreateHandler(IAbilityBehaviour& ability) const final {
        return THandler::template For<THandler>(ability, *this);
    }
};

}  // namespace Ashvane
