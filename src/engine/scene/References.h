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
    // `isWhole`: it has all its objects; else a model or template is missing, which is known.
    void Enter(SceneObject& root, bool isWhole = true) { m_Trees.push_back({&root, isWhole}); }
    void Leave() { m_Trees.pop_back(); }
    // None, with a fault, when nothing has this path in trees that are whole.
    SceneObject* Find(const Json& path, Faults& faults) const;

private:
    struct Tree {
        SceneObject* Root;
        bool IsWhole;
    };
    std::vector<Tree> m_Trees;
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
