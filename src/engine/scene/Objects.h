#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "engine/base/PerWorld.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane::Engine {

SceneObject& CreateObject(std::string name);  // active, on layer Default, at the top of the current scene
// Copies the authored fields with their current values.
SceneObject& Clone(const SceneObject& original, Transform* parent = nullptr);
void Destroy(Tracked& objectOrComponent);      // at the end of the frame; until then it stays active and usable
void DestroyNow(Tracked& objectOrComponent);   // inside the call; never from a callback of the object itself
void Persist(SceneObject& object);             // keeps the whole tree of the object through scene changes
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

// Visits the components of active objects in all scenes. Components that a visit destroys are skipped.
void ForEachComponent(const std::function<void(Component&)>& visit);

// A copy outside any scene, not yet woken: for templates, and to change fields before OnWake.
std::unique_ptr<SceneObject> Copy(const SceneObject& original);
// Adds such a tree below `parent`, or at the top of the current scene, and wakes it if it is active.
SceneObject& AddToScene(std::unique_ptr<SceneObject> tree, Transform* parent = nullptr);

// Base of other things that `Destroy` can end before their owner does, such as material instances.
class Disposable {
public:
    virtual ~Disposable() = default;
    virtual void Dispose() = 0;
};

}  // namespace Ashvane::Engine
