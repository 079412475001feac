#pragma once

#include "abilities/Fwd.h"
#include "core/events/NiceDelegate.h"
#include "engine/base/Tracked.h"
#include "engine/scene/Fwd.h"

namespace Ashvane {

// The abilities that run for one owner.
class AbilityDirector : public Engine::Tracked {
public:
    explicit AbilityDirector(Engine::Tracked& owner) : m_Owner(owner) {}

    NiceDelegate<IAbilityBehaviour&> OnAbilityAcquire, OnAbilityDeprive;
    NiceDelegate<> OnDestroy;

    Engine::Transform* Transform() const;  // the owner's; none unless he stands in the scene

    void Destroy() { OnDestroy.Invoke(); }
    void Clear() { Destroy(); }

private:
    Engine::Tracked& m_Owner;
};

}  // namespace Ashvane
