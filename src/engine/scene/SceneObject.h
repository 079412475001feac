#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/scene/Component.h"
#include "engine/scene/Transform.h"

namespace Ashvane::Engine {

// Which layer an object is on, 0 to 31. It reads as its number. Whoever watches the object's place hears of a change.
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

// A thing of a scene: a name, a transform and components. Its scene owns it, or its parent.
class SceneObject : public Tracked {
public:
    explicit SceneObject(std::string name,
                         std::unique_ptr<Transform> transform = nullptr);  // asleep, outside any scene
    ~SceneObject() override;

    std::string Name;
    ObjectLayer Layer{*this};

    Transform& GetTransform() const { return *m_Transform; }
    Scene& Home() const;
    bool Active() const { return m_Active; }  // its own flag
    bool ActiveInHierarchy() const { return m_ActiveNow; }
    void SetActive(bool);
    bool Doomed() const;  // Destroy was called for it or for an object above it

    // Components of this object, by class or interface.
    template <class T> T* Get() const;
    template <class T> std::vector<T*> All() const;
    template <class T> T& Add();                              // wakes inside the call; brings T::Requires along
    Component& Attach(std::unique_ptr<Component> component);  // the same, for components made by kind
    // Own ones first, then in hierarchy order.
    template <class T> std::vector<T*> Below(bool inactiveToo = false) const;

    SceneObject* Child(std::string_view path) const;  // "A/B/C", inactive ones included
    SceneObject* Find(std::string_view name) const;   // depth first, each child before its own; not itself
    SceneObject* Parent() const;
    template <class F> void ForEach(F&& visit);  // this object and all below it, parents first
    const std::vector<std::unique_ptr<Component>>& Components() const {
        return m_Components;
    }  // the transform is the first

    // For building trees and for moving them: nothing wakes in here.
    bool InScene() const { return m_Home != nullptr; }
    SceneObject& AddChild(std::unique_ptr<SceneObject> child);
    std::unique_ptr<SceneObject> TakeOut();  // out of its parent or scene
    void EnterIfActive();                    // wakes all that became active from here down, then enables all
    bool HasRoutines = false;                // the engine's note that leaving has routines to stop
    std::shared_ptr<const void> Origin;      // what this tree was made from: held as long as it lives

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
    void Leave();  // disables everything below, in the reverse order
    void GoLive(Component& component);
    void EndLive(Component& component);

    std::vector<std::unique_ptr<Component>> m_Components;
    Transform* m_Transform = nullptr;
    Scene* m_Home = nullptr;  // none: a tree that is being built, or the original of a template
    bool m_Active = true;
    bool m_ActiveNow = false;
    bool m_Waking = false;  // its tree is waking; enabling follows when all of it has woken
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
