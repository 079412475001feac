/*
 * Holds root objects per scene and switches between scenes. A change ends the old objects while
 * their scene is still the current one, then installs the new scene and enters its roots; with
 * `keepOld` the old scene just moves to the others. Adopting and entering are separate steps, so
 * that a whole scene can stand ready before its first callback runs.
 */
#include "engine/scene/Scene.h"

#include <algorithm>
#include <utility>

#include "engine/base/PerWorld.h"
#include "engine/scene/Destruction.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane::Engine {

Scene::Scene(std::string name) : m_Name(std::move(name)) {}

Scene::~Scene() = default;

std::vector<SceneObject*> Scene::Roots() const {
    std::vector<SceneObject*> roots;
    roots.reserve(m_Roots.size());
    for (const auto& root : m_Roots) roots.push_back(root.get());
    return roots;
}

SceneObject* Scene::Root(std::string_view name) const {
    const auto found =
        std::ranges::find(m_Roots, name, [](const auto& root) -> std::string_view { return root->Name; });
    return found != m_Roots.end() ? found->get() : nullptr;
}

SceneObject& Scene::Adopt(std::unique_ptr<SceneObject> object) {
    object->SetHome(this);
    m_Roots.push_back(std::move(object));
    return *m_Roots.back();
}

void Scene::Enter(const std::vector<SceneObject*>& objects) {
    std::vector<SceneObject*> tree;
    // The roots are marked together before any of them wakes, so one `OnWake` finds the active
    // objects of the other trees too.
    for (SceneObject* object : objects) object->MarkActive(tree);
    SceneObject::EnterAll(tree);
}

Scenes::Scenes() : m_Persistent(std::make_unique<Scene>("Persistent")), m_Current(std::make_unique<Scene>("Empty")) {}

Scenes::~Scenes() = default;

std::vector<Scene*> Scenes::All() const {
    std::vector<Scene*> all{m_Persistent.get(), m_Current.get()};
    for (const auto& other : m_Others) all.push_back(other.get());
    return all;
}

namespace {

void EndObjects(Scene& scene) {
    Destruction& destruction = PerWorld<Destruction>();
    // The roots are read again after each one ends, since callbacks may add or remove others; the
    // last one in the list goes first.
    for (auto roots = scene.Roots(); !roots.empty(); roots = scene.Roots()) destruction.EndNow(*roots.back());
}

}  // namespace

Scene& Scenes::Change(std::unique_ptr<Scene> next, bool keepOld) {
    if (keepOld) {
        m_Others.push_back(std::exchange(m_Current, std::move(next)));
    } else {
        EndObjects(*m_Current);
        for (const auto& other : m_Others) EndObjects(*other);
        m_Others.clear();
        m_Current = std::move(next);
    }
    // Comes after the switch, so objects that callbacks create at the top land in the new scene.
    m_Current->Enter(m_Current->Roots());
    return *m_Current;
}

void Scenes::EndAll() {
    EndObjects(*m_Current);
    for (const auto& other : m_Others) EndObjects(*other);
    EndObjects(*m_Persistent);
}

}  // namespace Ashvane::Engine
