#pragma once

#include <concepts>
#include <string>
#include <typeinfo>

#include "engine/base/Error.h"
#include "engine/base/Ref.h"
#include "engine/data/Read.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane::Engine {

// The trees whose fields are being read, outermost first. References name objects by path from a tree's root, "." being
// the root itself; a name alone is looked for at any depth. The innermost tree answers first.
class TreesBeingRead {
public:
    void Enter(SceneObject& root) { m_Roots.push_back(&root); }
    void Leave() { m_Roots.pop_back(); }
    SceneObject* Find(const Json& path, Faults& faults) const;  // none, with a fault, when nothing has this path

private:
    std::vector<SceneObject*> m_Roots;
};

SceneObject* FindInTree(const Json& path, Faults& faults);
std::string PathInTree(const SceneObject& object);

template <class T>
concept SceneThing = std::derived_from<T, Component> || std::same_as<T, SceneObject>;

template <SceneThing T> struct Form<Ref<T>> {
    static void Read(const Json& from, Ref<T>& into, Faults& faults, Fit) {
        into = nullptr;
        if (from.IsNull()) return;
        SceneObject* const object = FindInTree(from, faults);
        if (object == nullptr) return;
        if constexpr (std::same_as<T, SceneObject>) {
            into = object;
        } else {
            into = object->Get<T>();
            if (!into) faults.Add(from, "\"" + object->Name + "\" has no " + ReadableName(typeid(T).name()));
        }
    }
    static Json Write(const Ref<T>& from) {
        if (!from) return Json();
        if constexpr (std::same_as<T, SceneObject>) {
            return Json(PathInTree(*from));
        } else {
            return Json(PathInTree(from->Object()));
        }
    }
};

}  // namespace Ashvane::Engine
