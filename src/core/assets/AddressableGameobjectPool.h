#pragma once

#include "core/assets/InstancePool.h"
#include "core/systems/SystemBase.h"

namespace Ashvane {

// Pooled instances of templates, by address.
class AddressableGameobjectPool : public SystemBase, public InstancePool<Engine::SceneObject> {
public:
    static void ReleaseGameObject(Engine::SceneObject* instance) { Release(instance); }
    void OnEnd() override { DestroyAll(); }
};

}  // namespace Ashvane
