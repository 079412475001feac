#pragma once

#include <array>
#include <vector>

#include "abilities/AbilityHandler.h"
#include "core/events/NiceDelegate.h"
#include "engine/scene/Fwd.h"

namespace Ashvane {

// The abilities that run for one owner, in the order in which he got them.
class AbilityDirector : public Engine::Tracked {
public:
    static constexpr int DefaultCapacity = 32;
    using AbilityListener = NiceDelegate<IAbilityBehaviour&>;

    explicit AbilityDirector(Engine::Tracked& owner);

    AbilityListener OnAbilityAcquire;  // it may have ended by then
    AbilityListener OnAbilityDeprive;  // before anything of it ends
    NiceDelegate<> OnDestroy;

    Engine::Tracked* Owner() const { return m_Owner.Get(); }  // none once he is gone
    Engine::Transform* Transform() const;                     // the owner's; none unless he stands in the scene
    IDamageMaker* DamageMaker() const;                        // the owner, if he can hurt anybody

    // An ability that waits for `AbilityHandler::Acquire`; the empty handle when there is none of that id.
    AbilityHandler CreateHandler(const AbilityDescriptor& descriptor, IDamageMaker* damageMaker);
    void Acquire(IAbilityBehaviour& ability);  // once
    void Deprive(IAbilityBehaviour& ability);  // nothing for one that isn't here

    void ProcessSignal(IAbilityBehaviour& ability, AbilitySignal signal) { Listeners(signal).Invoke(ability); }
    void RegisterSignal(AbilitySignal signal, Engine::Listener<IAbilityBehaviour&> callback);
    void UnRegisterSignal(AbilitySignal signal, const Engine::Listener<IAbilityBehaviour&>& callback);

    // Those that are here now. The callback deprives none.
    template <class F> void Foreach(F callback) const {
        for (std::size_t i = 0, count = m_Abilities.size(); i < count; i++) callback(*m_Abilities[i]);
    }

    void Destroy();  // ends all of them; nothing new begins meanwhile, whoever asks
    void Clear() { Destroy(); }
    bool IsClearing() const { return m_IsClearing; }

private:
    AbilityListener& Listeners(AbilitySignal signal) { return m_SignalListeners[std::size_t(signal)]; }

    Engine::Ref<Engine::Tracked> m_Owner;
    std::vector<IAbilityBehaviour*> m_Abilities;
    std::array<AbilityListener, 3> m_SignalListeners;
    bool m_IsClearing = false;
};

}  // namespace Ashvane
