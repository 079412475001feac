#pragma once

#include <array>
#include <vector>

#include "abilities/AbilityHandler.h"
#include "core/events/NiceDelegate.h"
#include "engine/scene/Fwd.h"

namespace Ashvane {

// The running abilities of one owner, in the order of their acquisition.
class AbilityDirector : public Engine::Tracked {
public:
    static constexpr int DefaultCapacity = 32;
    using AbilityListener = NiceDelegate<IAbilityBehaviour&>;

    explicit AbilityDirector(Engine::Tracked& owner);

    AbilityListener OnAbilityAcquire;  // the ability may have ended by then
    AbilityListener OnAbilityDeprive;  // raised while the ability still has its full effect
    NiceDelegate<> OnDestroy;

    Engine::Tracked* Owner() const { return m_Owner.Get(); }  // none once the owner is destroyed
    Engine::Transform* Transform() const;                     // the owner's; none when the owner isn't a component
    IDamageMaker* DamageMaker() const;                        // the owner; none when the owner can't deal damage

    // Creates an ability, which begins with `AbilityHandler::Acquire`. The empty handle for an unknown id, and while
    // the director is clearing.
    AbilityHandler CreateHandler(const AbilityDescriptor& descriptor, IDamageMaker* damageMaker);
    void Acquire(IAbilityBehaviour& ability);  // once for each ability
    void Deprive(IAbilityBehaviour& ability);  // does nothing for an ability that isn't in the list

    void ProcessSignal(IAbilityBehaviour& ability, AbilitySignal signal) { Listeners(signal).Invoke(ability); }
    void RegisterSignal(AbilitySignal signal, Engine::Listener<IAbilityBehaviour&> callback);
    void UnRegisterSignal(AbilitySignal signal, const Engine::Listener<IAbilityBehaviour&>& callback);

    // Visits the abilities that are held at the time of the call. The callback must not deprive any.
    template <class F> void Foreach(F callback) const {
        for (std::size_t i = 0, count = m_Abilities.size(); i < count; i++) callback(*m_Abilities[i]);
    }

    void Destroy();  // deprives all abilities; none can be created meanwhile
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
