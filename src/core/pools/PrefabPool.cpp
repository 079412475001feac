#include "core/pools/PrefabPool.h"

#include <utility>

#include "core/time/TransformFollower.h"
#include "engine/scene/Objects.h"

namespace Ashvane {

PrefabPool::PrefabPool(Engine::SceneObject& prefab, OnDispose onDispose)
    : m_Name(prefab.Name),
      m_Root(&Engine::CreateObject("PrefabPool_" + prefab.Name)),
      m_Prefab(&prefab),
      m_OnDispose(std::move(onDispose)) {
    Engine::Persist(*m_Root);
}

Engine::SceneObject* PrefabPool::Pop() {
    Engine::SceneObject* instance = nullptr;
    while (instance == nullptr && !m_Pool.Empty()) instance = m_Pool.Pop();
    if (instance == nullptr && m_Prefab) instance = &Engine::Clone(*m_Prefab);
    if (instance == nullptr) return nullptr;
    instance->Name = m_Name;
    OnPop.Invoke(*instance);
    return instance;
}

void PrefabPool::Push(Engine::SceneObject* instance) {
    if (instance == nullptr || !m_Root || !m_Pool.Claim(*instance)) return;
    OnPush.Invoke(*instance);
    TransformFollowerExtension::StopFollow(&instance->GetTransform());
    instance->GetTransform().SetParent(&m_Root->GetTransform());
    instance->EndRun();
    m_Pool.Push(*instance);
}

void PrefabPool::Dispose() {
    m_Name.clear();
    m_Pool.Clear();
    if (m_Root) Engine::Destroy(*m_Root);
    m_Root = m_Prefab = nullptr;
    if (m_OnDispose) m_OnDispose();
}

}  // namespace Ashvane
