#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "engine/scene/Objects.h"
#include "kit/runtime/Fwd.h"

// Helpers for scene objects. For nullptr, they find and do nothing.
namespace Halvexkit {

// Visit all objects below the given one, parents before their children. The object itself isn't visited.
namespace SceneObjectVisitor {

using Condition = std::function<bool(Engine::SceneObject&)>;

Engine::SceneObject* FindChild(Engine::SceneObject* object, std::string_view name);
Engine::SceneObject* FindChildInCondition(Engine::SceneObject* object, const Condition& condition);
void FindChildren(Engine::SceneObject* object, std::string_view name, std::vector<Engine::SceneObject*>& list);
void FindChildrenInCondition(Engine::SceneObject* object, std::vector<Engine::SceneObject*>& list,
                             const Condition& condition);
void VisitChildren(Engine::SceneObject* object, const std::function<void(Engine::SceneObject&)>& action);
void RemoveAllChildren(Engine::SceneObject* object);

template <class T> T* FindComponentInChildren(Engine::SceneObject* object) {
    const Engine::SceneObject* const found =
        FindChildInCondition(object, [](Engine::SceneObject& child) { return child.Get<T>() != nullptr; });
    return found != nullptr ? found->Get<T>() : nullptr;
}

}  // namespace SceneObjectVisitor

namespace BehaviourVisitor {

Engine::SceneObject* FindChild(Engine::Component* behaviour, std::string_view name);
void FindChildren(Engine::Component* behaviour, std::string_view name, std::vector<Engine::SceneObject*>& list);

}  // namespace BehaviourVisitor

namespace TransformExtension {

// `resetMat`: moves the object to its parent's origin; otherwise it keeps its position in the world.
void ChangeParent(Engine::Transform* transform, Engine::Transform* parent, bool resetMat);
void Reset(Engine::Transform* transform);               // to its parent's origin
int GetActiveChildCount(Engine::Transform* transform);  // wrong from 255 children on

}  // namespace TransformExtension

namespace SceneObjectHierarchy {

void ChangeParent(Engine::SceneObject* object, Engine::SceneObject* parent, bool resetMat);
void ChangeParent(Engine::SceneObject* object, Engine::SceneObject* parent, Engine::Vector3 localPosition);

}  // namespace SceneObjectHierarchy

namespace SceneObjectInstantiate {

Engine::SceneObject* Instantiate(const Engine::SceneObject* original);
Engine::SceneObject* Instantiate(const Engine::SceneObject* original, Engine::Vector3 localPosition,
                                 Engine::Quaternion localRotation);

}  // namespace SceneObjectInstantiate

namespace SceneObjectComponents {

template <class T> T* SafeGetComponent(Engine::SceneObject* object) {
    return object != nullptr ? object->Get<T>() : nullptr;
}
template <class T> T* GetOrCreateComponent(Engine::SceneObject* object) {
    T* const known = SafeGetComponent<T>(object);
    return known != nullptr || object == nullptr ? known : &object->Add<T>();
}

}  // namespace SceneObjectComponents

namespace Component_Extension {

template <class T> T* SafeGetComponent(Engine::Component* component) {
    return SceneObjectComponents::SafeGetComponent<T>(component != nullptr ? &component->Object() : nullptr);
}
template <class T> T* GetOrCreateComponent(Engine::Component* component) {
    return SceneObjectComponents::GetOrCreateComponent<T>(component != nullptr ? &component->Object() : nullptr);
}

}  // namespace Component_Extension

namespace BehaviourComponents {

template <class T> T* AddComponent(Engine::Component* behaviour) {
    return behaviour != nullptr ? &behaviour->Object().Add<T>() : nullptr;
}
template <class T> T* GetComponent(Engine::Component* behaviour) {
    return Component_Extension::SafeGetComponent<T>(behaviour);
}

}  // namespace BehaviourComponents

namespace Utils {

void JumpToAnimation(Engine::Animator& animator, std::string_view stateName, float normalizedTime, int layer);
void AmendBuildingRotation(Engine::Transform& transform);  // to the nearest multiple of 90 degrees around the y axis

}  // namespace Utils

}  // namespace Halvexkit
