/*
 * Runs an object's life in its tree: ownership, lookup by name, and the callbacks of its
 * components. Activation goes through `MarkActive`, which collects the affected objects parents
 * first, then `EnterAll`, which wakes their components before it enables them. Deactivation
 * through `Leave` runs the other way, children and components last to first. `m_Active` is the
 * object's own flag and `m_ActiveNow` the effective state, which callbacks may change in the
 * middle of these walks, so the loops keep testing it.
 */
#include "engine/scene/SceneObject.h"

#include <algorithm>
#include <utility>

#include "engine/base/Error.h"
#include "engine/base/Guard.h"
#include "engine/base/PerWorld.h"
#include "engine/loop/MainThread.h"
#include "engine/loop/Routines.h"
#include "engine/scene/Passes.h"
#include "engine/scene/Scene.h"

namespace Ashvane::Engine {

namespace {

// Reused buffers, since pooled objects are activated all the time. Several are needed because one activation can cause
// another.
struct SpareLists {
    std::vector<std::vector<SceneObject*>> Lists;
};

}  // namespace

ObjectLayer& ObjectLayer::operator=(int layer) {
    if (std::exchange(m_Number, layer) != layer) m_Object->m_Transform->Changed();
    return *this;
}

SceneObject::SceneObject(std::string name, std::unique_ptr<Transform> transform) : Name(std::move(name)) {
    if (transform == nullptr) transform = std::make_unique<Transform>();
    m_Transform = transform.get();
    m_Transform->m_Object = this;
    m_Components.push_back(std::move(transform));
}

SceneObject::~SceneObject() = default;

Scene& SceneObject::Home() const {
    if (m_Home == nullptr) throw Error("\"" + Name + "\" stands in no scene");
    return *m_Home;
}

void SceneObject::SetHome(Scene* home) {
    ForEach([home](SceneObject& object) { object.m_Home = home; });
}

void SceneObject::SetActive(bool active) {
    MainThread::Require();
    if (m_Active == active) return;
    // Below an inactive parent or outside a scene, only this flag changes; the object becomes
    // active when the tree above it is entered.
    m_Active = active;
    if (active) {
        EnterIfActive();
    } else if (m_ActiveNow) {
        Leave();
    }
}

bool SceneObject::Doomed() const {
    for (const SceneObject* object = this; object != nullptr; object = object->Parent()) {
        if (object->m_Doomed) return true;
    }
    return false;
}

SceneObject* SceneObject::Parent() const {
    const Transform* const parent = m_Transform->Parent();
    return parent != nullptr ? &parent->Object() : nullptr;
}

SceneObject* SceneObject::Child(std::string_view path) const {
    // For "A/B" this is "A", and `substr(2)` leaves "B" for the child. If that fails, the search
    // goes on with the next sibling called "A".
    const std::string_view name = path.substr(0, path.find('/'));
    for (int i = 0; i < m_Transform->ChildCount(); i++) {
        SceneObject& child = m_Transform->ChildAt(i).Object();
        if (child.Name != name) continue;
        if (name.size() == path.size()) return &child;
        if (SceneObject* found = child.Child(path.substr(name.size() + 1))) return found;
    }
    return nullptr;
}

SceneObject* SceneObject::Find(std::string_view name) const {
    for (int i = 0; i < m_Transform->ChildCount(); i++) {
        SceneObject& child = m_Transform->ChildAt(i).Object();
        if (child.Name == name) return &child;
        if (SceneObject* found = child.Find(name)) return found;
    }
    return nullptr;
}

SceneObject& SceneObject::AddChild(std::unique_ptr<SceneObject> child) {
    SceneObject& added = *child;
    m_Transform->Adopt(std::move(child));
    return added;
}

std::unique_ptr<SceneObject> SceneObject::TakeOut() { return m_Transform->Detach(); }

Component& SceneObject::Attach(std::unique_ptr<Component> component) {
    MainThread::Require();
    Component& added = *component;
    added.m_Object = this;
    m_Components.push_back(std::move(component));
    if (m_ActiveNow) {
        // The flag is set before the call, so `OnWake` runs once even if it causes another
        // activation.
        if (!std::exchange(added.m_Awake, true)) Guard::Run([&] { added.OnWake(); });
        // While the tree is waking, `EnableComponents` does this later. The state is read again
        // because `OnWake` may have deactivated the object.
        if (!m_Waking && m_ActiveNow && added.m_Enabled) GoLive(added);
    }
    return added;
}

void SceneObject::EnterIfActive() {
    const SceneObject* const parent = Parent();
    if (m_Home == nullptr || !m_Active || m_ActiveNow || (parent != nullptr && !parent->m_ActiveNow)) return;
    auto& spare = PerWorld<SpareLists>().Lists;
    std::vector<SceneObject*> tree;
    // The buffer is taken out of the pool for the whole activation, so a callback that activates
    // another object gets a different one.
    if (!spare.empty()) {
        tree = std::move(spare.back());
        spare.pop_back();
    }
    MarkActive(tree);
    EnterAll(tree);
    tree.clear();
    spare.push_back(std::move(tree));
}

void SceneObject::EnterAll(const std::vector<SceneObject*>& tree) {
    for (SceneObject* object : tree) object->WakeComponents();
    // Cleared for the whole tree before enabling starts, so a component attached by an `OnEnable`
    // goes live at once instead of being missed.
    for (SceneObject* object : tree) object->m_Waking = false;
    for (SceneObject* object : tree) object->EnableComponents();
}

void SceneObject::MarkActive(std::vector<SceneObject*>& tree) {
    if (!m_Active || m_ActiveNow) return;
    m_ActiveNow = true;
    m_Waking = true;
    tree.push_back(this);
    for (int i = 0; i < m_Transform->ChildCount(); i++) m_Transform->ChildAt(i).Object().MarkActive(tree);
}

void SceneObject::WakeComponents() {
    for (std::size_t i = 0; i < m_Components.size() && m_ActiveNow; i++) {  // OnWake may add components
        Component& component = *m_Components[i];
        if (!std::exchange(component.m_Awake, true)) Guard::Run([&] { component.OnWake(); });
    }
}

void SceneObject::EnableComponents() {
    // Indexing survives growth of the vector when a callback attaches components; clearing
    // `m_ActiveNow` stops the loop.
    for (std::size_t i = 0; i < m_Components.size() && m_ActiveNow; i++) {
        Component& component = *m_Components[i];
        if (component.m_Enabled && component.m_Awake) GoLive(component);
    }
}

void SceneObject::Leave() {
    // Cleared before the callbacks below, which stops an activation loop that is still running for
    // this object further up the call stack.
    m_ActiveNow = false;
    m_Waking = false;
    for (int i = m_Transform->ChildCount(); i-- > 0;) {
        // `OnDisable` in a later child may have removed others, so the index is tested again.
        if (i < m_Transform->ChildCount() && m_Transform->ChildAt(i).Object().m_ActiveNow)
            m_Transform->ChildAt(i).Object().Leave();
    }
    for (std::size_t i = m_Components.size(); i-- > 0;) EndLive(*m_Components[i]);
    if (std::exchange(HasRoutines, false)) PerWorld<Routines>().StopObject(InstanceId());
}

void SceneObject::GoLive(Component& component) {
    // A component attached during enabling can be reached both by `Attach` and by
    // `EnableComponents`; only the first call counts.
    if (std::exchange(component.m_Live, true)) return;
    PerWorld<Passes>().Enter(component);
    Guard::Run([&] { component.OnEnable(); });
}

void SceneObject::EndLive(Component& component) {
    if (std::exchange(component.m_Live, false)) Guard::Run([&] { component.OnDisable(); });
}

}  // namespace Ashvane::Engine
