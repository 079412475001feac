#pragma once

#include "core/assets/InstancePool.h"
#include "core/systems/SystemBase.h"

namespace Ashvane {

// Objects made from templates that are used again.
class AddressableGameobjectPool : public SystemBase, public InstancePool<Engine::SceneObject> {
public:
    static void ReleaseGameObject(Engine::SceneObject* instance) { Release(instance); }
    void OnEnd() override { DestroyAll(); }
};

}  // namespace Ashvane
