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

// The trees whose fields are being read, outermost first. A reference is a path from a tree's root ("." is the root) or
// a name, which is searched at any depth. The innermost tree is searched first.
class TreesBeingRead {
public:
    // `isWhole` false: a model or template of the tree is missing, which was already reported, so missing objects are
    // no fault.
    void Enter(SceneObject& root, bool isWhole = true) { m_Trees.push_back({&root, isWhole}); }
    void Leave();
    // Gives nullptr when no tree has the object. Each missing path is a fault only once.
    SceneObject* Find(const Json& path, Faults& faults);
    void TellMissing(const Json& at, const SceneObject& object, const std::string& component, Faults& faults);

private:
    struct Tree {
        SceneObject* Root;
        bool IsWhole;
    };
    void Tell(const Json& at, const std::string& mistake, Faults& faults);

    std::vector<Tree> m_Trees;
    std::set<std::string> m_Told;  // faults that were already reported for these trees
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
