#pragma once

#include <functional>
#include <string>

#include "core/events/NiceDelegate.h"
#include "core/pools/IdleItems.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane {

// Copies of an object that the caller holds. Those in use stand at the top of the scene.
class PrefabPool {
public:
    using OnDispose = std::function<void()>;

    explicit PrefabPool(Engine::SceneObject& prefab, OnDispose onDispose = {});

    NiceDelegate<Engine::SceneObject&> OnPop, OnPush;

    Engine::SceneObject* Pop();  // none when the original is gone
    void Push(Engine::SceneObject* instance);
    void Dispose();  // ends the copies that are here

private:
    std::string m_Name;
    Engine::Ref<Engine::SceneObject> m_Root, m_Prefab;
    IdleItems<Engine::SceneObject> m_Pool;
    OnDispose m_OnDispose;
};

}  // namespace Ashvane
