#pragma once

#include <string>
#include <utility>

#include "core/assets/AddressableUtility.h"
#include "core/events/NiceDelegate.h"
#include "core/pools/IdleItems.h"
#include "core/time/TransformFollower.h"
#include "engine/assets/Template.h"
#include "engine/scene/Objects.h"

namespace Ashvane {

// Pooled instances of the template at one address, each named by its component T. They stand below the pool's root,
// which survives scene changes.
template <class T> class AsyncPrefabPool : public Engine::Tracked {
public:
    // Starts to load the template. Without `root` the pool makes its own.
    explicit AsyncPrefabPool(std::string path, Engine::SceneObject* root = nullptr)
        : m_PrefabPath(std::move(path)),
          m_Root(root != nullptr ? root : &Engine::CreateObject("PrefabPool_" + m_PrefabPath)) {
        Engine::Persist(*m_Root);
        m_Loading = AddressableUtility::LoadObject<Engine::Template>(m_PrefabPath);
    }
    ~AsyncPrefabPool() override { Dispose(); }
    AsyncPrefabPool(const AsyncPrefabPool&) = delete;
    AsyncPrefabPool& operator=(const AsyncPrefabPool&) = delete;

    NiceDelegate<T&> OnPop, OnPush;

    Engine::Transform& Root() const { return m_Root->GetTransform(); }

    // Returns an instance, inactive unless `autoActive` is set: within this call when the template is loaded. nullptr
    // when the template can't be loaded or has no component T, and after `Dispose`.
    Engine::Pending<T*> Pop(bool autoActive) {
        const Engine::Ref<AsyncPrefabPool> self = this;
        const Engine::Template* const prefab = co_await m_Loading.Pended();
        if (!self || !m_Root || prefab == nullptr || prefab->Original().template Get<T>() == nullptr) co_return nullptr;
        T* instance = nullptr;
        while (instance == nullptr && !m_Pool.Empty()) instance = m_Pool.Pop();
        if (instance == nullptr) instance = &Make(*prefab);
        instance->Object().Name = m_PrefabPath;
        if (autoActive) instance->Object().SetActive(true);
        OnPop.Invoke(*instance);
        co_return instance;
    }

    void Push(T* instance) {  // ignores nullptr and instances that were already returned
        if (instance == nullptr || !m_Root || !m_Pool.Claim(*instance)) return;
        OnPush.Invoke(*instance);
        TransformFollowerExtension::StopFollow(&instance->GetTransform());
        instance->Object().SetActive(false);
        instance->GetTransform().SetParent(&Root());
        instance->EndRun();
        m_Pool.Push(*instance);
    }

    void Dispose() {  // destroys the root with all instances below it
        AddressableUtility::Release(m_Loading);
        m_Pool.Clear();
        if (m_Root) Engine::Destroy(*m_Root);
        m_Root = nullptr;
    }

private:
    T& Make(const Engine::Template& prefab) {
        auto tree = Engine::Copy(prefab.Original());
        tree->SetActive(false);
        return *Engine::AddToScene(std::move(tree), &Root()).template Get<T>();
    }

    std::string m_PrefabPath;
    Engine::Ref<Engine::SceneObject> m_Root;
    Engine::Request<Engine::Template> m_Loading;
    IdleItems<T> m_Pool;
};

}  // namespace Ashvane
