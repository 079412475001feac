#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "engine/base/PerWorld.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane::Engine {

SceneObject& CreateObject(std::string name);  // top level of the current scene, active, layer Default
SceneObject& Clone(const SceneObject& original, Transform* parent = nullptr);  // authored fields as they stand now
void Destroy(Tracked& objectOrComponent);      // at the end of the frame; until then it stays whole and active
void DestroyNow(Tracked& objectOrComponent);   // inside the call: only from outside the thing's own callbacks
void Persist(SceneObject& object);             // its whole tree survives scene changes
SceneObject* FindRoot(std::string_view name);  // active root objects, persistent ones too

// The first active component of the class or a derived one.
template <class T> T* FindFirst() {
    for (Scene* scene : PerWorld<Scenes>().All()) {
        for (SceneObject* root : scene->Roots()) {
            if (const auto found = root->Below<T>(); !found.empty()) return found.front();
        }
    }
    return nullptr;
}

// Every component of an active object, in all scenes. What the calls change is taken into account: nobody who is gone.
void ForEachComponent(const std::function<void(Component&)>& visit);

// A copy that stands in no scene yet, asleep: for templates, and for a pose or overrides before the wake.
std::unique_ptr<SceneObject> Copy(const SceneObject& original);
// Puts such a tree below a parent, or at the top of the current scene, and wakes it when it is authored active.
SceneObject& AddToScene(std::unique_ptr<SceneObject> tree, Transform* parent = nullptr);

// Anything else that `Destroy` can end before its owner does, such as a material instance.
class Disposable {
public:
    virtual ~Disposable() = default;
    virtual void Dispose() = 0;
};

}  // namespace Ashvane::Engine
