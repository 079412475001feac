#pragma once

#include <concepts>
#include <set>
#include <string>
#include <typeinfo>

#include "engine/base/Error.h"
#include "engine/base/PerWorld.h"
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
    void Leave();
    // None, with a fault the first time, when nothing has this path in trees that are whole.
    SceneObject* Find(const Json& path, Faults& faults);
    void TellMissing(const Json& at, const SceneObject& object, const std::string& component, Faults& faults);

private:
    struct Tree {
        SceneObject* Root;
        bool IsWhole;
    };
    void Tell(const Json& at, const std::string& mistake, Faults& faults);

    std::vector<Tree> m_Trees;
    std::set<std::string> m_Told;  // about these trees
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
            if (!into) PerWorld<TreesBeingRead>().TellMissing(from, *object, ReadableName(typeid(T).name()), faults);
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
