#pragma once

#include "abilities/AbilityDirector.h"
#include "abilities/IAbilityBehaviour.h"
#include "core/pools/IPoolDisposable.h"
#include "core/pools/ObjectPool.h"
#include "engine/base/Tracked.h"

namespace Ashvane {

// The effect of one passivity for one running ability. When the ability is deprived, the effect undoes its changes and
// returns to its pool.
class PassivityEffect : public Engine::Tracked, public IPoolDisposable {
public:
    template <class TEffect> static TEffect& For(IAbilityBehaviour& ability) {
        TEffect& effect = ObjectPool<TEffect>::Get();
        effect.m_Ability = &ability;
        effect.m_Release = [](PassivityEffect& over) { ObjectPool<TEffect>::Release(static_cast<TEffect*>(&over)); };
        ability.OnDepriveListener() += Engine::Bind<&PassivityEffect::End>(effect);
        return effect;
    }

    IAbilityBehaviour& Ability() const { return *m_Ability; }
    void Dispose() override {}

protected:
    virtual void Undo() = 0;

private:
    void End() {
        Undo();
        m_Release(*this);
    }

    IAbilityBehaviour* m_Ability = nullptr;
    void (*m_Release)(PassivityEffect&) = nullptr;
};

}  // namespace Ashvane
