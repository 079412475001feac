#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/scene/Component.h"
#include "engine/scene/Transform.h"

namespace Ashvane::Engine {

// An object's layer, 0 to 31; converts to its number. A change marks the transform as moved, so that watchers notice
// it.
class ObjectLayer {
public:
    explicit ObjectLayer(SceneObject& object) : m_Object(&object) {}
    ObjectLayer(const ObjectLayer&) = delete;
    ObjectLayer& operator=(const ObjectLayer& other) { return *this = int(other); }
    ObjectLayer& operator=(int layer);
    operator int() const { return m_Number; }

private:
    SceneObject* m_Object;
    int m_Number = 0;
};

// A named object with a transform and components. Owned by its parent or, at the top, by its scene.
class SceneObject : public Tracked {
public:
    // Not woken, outside any scene.
    explicit SceneObject(std::string name, std::unique_ptr<Transform> transform = nullptr);
    ~SceneObject() override;

    std::string Name;
    ObjectLayer Layer{*this};

    Transform& GetTransform() const { return *m_Transform; }
    Scene& Home() const;
    bool Active() const { return m_Active; }  // its own flag, whatever its parents are
    bool ActiveInHierarchy() const { return m_ActiveNow; }
    void SetActive(bool);
    bool Doomed() const;  // Destroy was called for it or for an object above it

    // Components of this object, by class or interface.
    template <class T> T* Get() const;
    template <class T> std::vector<T*> All() const;
    template <class T> T& Add();  // wakes it inside the call; also adds the missing components of T::Requires
    Component& Attach(std::unique_ptr<Component> component);  // the same for an existing component
    // Components of this object and all below it, parents first.
    template <class T> std::vector<T*> Below(bool inactiveToo = false) const;

    SceneObject* Child(std::string_view path) const;  // "A/B/C", inactive ones included
    SceneObject* Find(std::string_view name) const;   // searches all descendants, depth first
    SceneObject* Parent() const;
    template <class F> void ForEach(F&& visit);  // this object and all below it, parents first
    // The transform is always the first.
    const std::vector<std::unique_ptr<Component>>& Components() const { return m_Components; }

    // For building and moving trees. AddChild and TakeOut call no callbacks.
    SceneObject& AddChild(std::unique_ptr<SceneObject> child);
    std::unique_ptr<SceneObject> TakeOut();  // removes it from its parent or scene and gives it to the caller
    void EnterIfActive();                    // wakes this object and all below it that became active, then enables them
    bool HasRoutines = false;                // set when a routine started here: deactivation must stop it
    std::shared_ptr<const void> Origin;      // keeps the template of this tree loaded as long as the tree exists

private:
    friend class Component;
    friend class Destruction;
    friend class ObjectLayer;
    friend class Scene;
    friend class Transform;

    void SetHome(Scene* home);
    static void EnterAll(const std::vector<SceneObject*>& tree);
    void MarkActive(std::vector<SceneObject*>& tree);
    void WakeComponents();
    void EnableComponents();
    void Leave();  // deactivates this object and all below it, in the reverse order of activation
    void GoLive(Component& component);
    void EndLive(Component& component);

    std::vector<std::unique_ptr<Component>> m_Components;
    Transform* m_Transform = nullptr;
    Scene* m_Home = nullptr;  // nullptr for a tree that is being built and for a template's original
    bool m_Active = true;
    bool m_ActiveNow = false;
    bool m_Waking = false;  // its tree is still waking; components are enabled once all have woken
    bool m_Doomed = false;
};

template <class T> T* SceneObject::Get() const {
    for (const auto& component : m_Components) {
        if (T* found = dynamic_cast<T*>(component.get())) return found;
    }
    return nullptr;
}

template <class T> std::vector<T*> SceneObject::All() const {
    std::vector<T*> found;
    for (const auto& component : m_Components) {
        if (T* match = dynamic_cast<T*>(component.get())) found.push_back(match);
    }
    return found;
}

template <class T> T& SceneObject::Add() {
    if constexpr (requires { typename T::Requires; }) {
        [&]<class... R>(Types<R...>) {
            ((Get<R>() == nullptr ? void(Add<R>()) : void()), ...);
        }(typename T::Requires());
    }
    return static_cast<T&>(Attach(std::make_unique<T>()));
}

template <class F> void SceneObject::ForEach(F&& visit) {
    visit(*this);
    for (int i = 0; i < m_Transform->ChildCount(); i++) m_Transform->ChildAt(i).Object().ForEach(visit);
}

template <class T> std::vector<T*> SceneObject::Below(bool inactiveToo) const {
    std::vector<T*> found;
    const auto collect = [&](const SceneObject& object, const auto& self) -> void {
        if (!inactiveToo && !object.m_ActiveNow) return;
        for (const auto& component : object.m_Components) {
            if (T* match = dynamic_cast<T*>(component.get())) found.push_back(match);
        }
        for (int i = 0; i < object.m_Transform->ChildCount(); i++) self(object.m_Transform->ChildAt(i).Object(), self);
    };
    collect(*this, collect);
    return found;
}

}  // namespace Ashvane::Engine
