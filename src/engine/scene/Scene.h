#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Fwd.h"

namespace Ashvane::Engine {

// Owns its root objects, which own their children.
class Scene {
public:
    explicit Scene(std::string name);
    ~Scene();

    const std::string& Name() const { return m_Name; }
    std::vector<SceneObject*> Roots() const;
    SceneObject* Root(std::string_view name) const;  // nullptr when there is none

    SceneObject& Adopt(std::unique_ptr<SceneObject> object);  // adds a root object without waking it
    void Enter(const std::vector<SceneObject*>& objects);     // wakes all objects, then enables them

private:
    friend class Transform;

    std::string m_Name;
    std::vector<std::unique_ptr<SceneObject>> m_Roots;
};

// The loaded scenes of the world.
class Scenes {
public:
    Scenes();
    ~Scenes();

    Scene& Current() { return *m_Current; }
    Scene& Persistent() { return *m_Persistent; }  // survives scene changes
    std::vector<Scene*> All() const;               // the persistent one first

    // Destroys every object that isn't persistent, then wakes and enables the new scene's. With `keepOld` the old ones
    // stay and the new scene becomes the current one.
    Scene& Change(std::unique_ptr<Scene> next, bool keepOld = false);
    void EndAll();  // destroys everything, persistent objects last

private:
    std::unique_ptr<Scene> m_Persistent, m_Current;
    std::vector<std::unique_ptr<Scene>> m_Others;  // old scenes that `keepOld` left loaded
};

}  // namespace Ashvane::Engine
