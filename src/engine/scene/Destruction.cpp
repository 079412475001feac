/*
 * Ends objects, components and disposables, either later through Mark and RunMarked or at once
 * through EndNow. Ending runs the callbacks first, then Forget, and then moves ownership to
 * m_Ended. The memory is freed only when RunMarked empties that list, so a thing ended by EndNow
 * still exists until then.
 */
#include "engine/scene/Destruction.h"

#include <algorithm>
#include <utility>

#include "engine/base/Guard.h"
#include "engine/base/Log.h"
#include "engine/loop/MainThread.h"
#include "engine/scene/Objects.h"

namespace Ashvane::Engine {

void Destruction::Mark(Tracked& thing) {
    MainThread::Require();
    if (auto* object = dynamic_cast<SceneObject*>(&thing)) {
        // Sets the flag and returns its old value, so a second call for the same object adds
        // nothing.
        if (std::exchange(object->m_Doomed, true)) return;
    } else if (auto* component = dynamic_cast<Component*>(&thing)) {
        if (std::exchange(component->m_Doomed, true)) return;
    }
    m_Marked.push_back(&thing);
}

void Destruction::RunMarked() {
    // Goes by index and reads the size anew each time: a callback may mark more things, which then
    // end in this same run.
    for (std::size_t i = 0; i < m_Marked.size(); i++) {
        if (Tracked* thing = m_Marked[i].Get()) EndNow(*thing);
    }
    m_Marked.clear();
    while (!m_Ended.empty()) m_Ended.pop_back();
}

void Destruction::EndNow(Tracked& thing) {
    if (auto* object = dynamic_cast<SceneObject*>(&thing)) {
        End(*object);
    } else if (auto* transform = dynamic_cast<Transform*>(&thing)) {
        Log::Write(LogLevel::Error,
                   "An object can't lose its transform: destroy \"" + transform->Object().Name + "\" instead");
    } else if (auto* component = dynamic_cast<Component*>(&thing)) {
        End(*component);
    } else if (auto* disposable = dynamic_cast<Disposable*>(&thing)) {
        Guard::Run([&] { disposable->Dispose(); });
    }
}

// The order matters: the object leaves while its components are intact, and OnDestroy has run in
// the whole tree before anything is forgotten or detached.
void Destruction::End(SceneObject& object) {
    object.m_Doomed = true;
    if (object.m_ActiveNow) object.Leave();
    Announce(object);
    Forget(object);
    if (std::unique_ptr<SceneObject> owned = object.GetTransform().Detach()) m_Ended.push_back(std::move(owned));
}

// Goes through the children first, then the object's own components, both from last to first.
void Destruction::Announce(SceneObject& object) {
    Transform& transform = object.GetTransform();
    for (int i = transform.ChildCount(); i-- > 0;) {
        // A callback may have removed children. If three shrink to one during index 2, index 1 is
        // skipped and index 0 still gets its turn.
        if (i < transform.ChildCount()) Announce(transform.ChildAt(i).Object());
    }
    for (std::size_t i = object.m_Components.size(); i-- > 0;) {
        Component& component = *object.m_Components[i];
        // Only components that have woken get OnDestroy. The flag is cleared before the call, so
        // it can't run twice.
        if (std::exchange(component.m_Awake, false)) Guard::Run([&] { component.OnDestroy(); });
    }
}

void Destruction::Forget(SceneObject& object) {
    object.ForEach([](SceneObject& each) {
        for (const auto& component : each.m_Components) Forget(*component);
        each.Forget();
    });
}

void Destruction::Forget(Component& component) { component.Forget(); }

void Destruction::End(Component& component) {
    SceneObject& object = component.Object();
    component.m_Doomed = true;
    object.EndLive(component);
    if (std::exchange(component.m_Awake, false)) Guard::Run([&] { component.OnDestroy(); });
    Forget(component);
    auto& components = object.m_Components;
    // Searched for only now, because OnDestroy may have changed the list or already ended this
    // component, in which case there is nothing left to move.
    const auto entry = std::ranges::find(components, &component, &std::unique_ptr<Component>::get);
    if (entry == components.end()) return;
    m_Ended.push_back(std::move(*entry));
    components.erase(entry);
}

}  // namespace Ashvane::Engine
