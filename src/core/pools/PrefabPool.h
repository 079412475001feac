#pragma once

#include <functional>
#include <string>

#include "core/events/NiceDelegate.h"
#include "core/pools/IdleItems.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane {

// Pooled copies of an object. Copies in use stand at the top of the scene.
class PrefabPool {
public:
    using OnDispose = std::function<void()>;

    explicit PrefabPool(Engine::SceneObject& prefab, OnDispose onDispose = {});

    NiceDelegate<Engine::SceneObject&> OnPop, OnPush;

    Engine::SceneObject* Pop();  // nullptr when the original was destroyed
    void Push(Engine::SceneObject* instance);
    void Dispose();  // destroys the free copies

private:
    std::string m_Name;
    Engine::Ref<Engine::SceneObject> m_Root, m_Prefab;
    IdleItems<Engine::SceneObject> m_Pool;
    OnDispose m_OnDispose;
};

}  // namespace Ashvane
