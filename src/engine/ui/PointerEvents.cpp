#include "engine/ui/PointerEvents.h"

#include <algorithm>
#include <utility>

#include "engine/base/Guard.h"
#include "engine/base/PerWorld.h"
#include "engine/input/InputState.h"
#include "engine/loop/Time.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Selectable.h"

namespace Ashvane::Engine {

namespace {

template <class Handler> bool Handles(const SceneObject& object) {
    return std::ranges::any_of(object.Components(), [](const auto& component) {
        return component->ActiveAndEnabled() && (dynamic_cast<const Handler*>(component.get()) != nullptr ||
                                                 dynamic_cast<const Selectable*>(component.get()) != nullptr);
    });
}

template <class Handler, class Chain> Ref<SceneObject> FirstThatHandles(const Chain& chain) {
    const auto found = std::ranges::find_if(chain, [](const auto& object) { return Handles<Handler>(*object); });
    return found != chain.end() ? *found : nullptr;
}

// A Selectable handles an event first, then the pointer interfaces that its class implements.
template <class Handler>
void Tell(const Ref<SceneObject>& object, PointerChange change, void (Handler::*handle)(Pointer&), Pointer& pointer) {
    if (!object) return;
    std::vector<Ref<Component>> components;
    for (const auto& component : object->Components()) components.emplace_back(component.get());
    for (const Ref<Component>& component : components) {
        const auto listens = [&] { return component && component->ActiveAndEnabled(); };
        if (auto* const own = dynamic_cast<Selectable*>(component.Get()); own != nullptr && listens()) {
            Guard::Run([&] { own->Take(change, pointer); });
        }
        if (auto* const handler = dynamic_cast<Handler*>(component.Get()); handler != nullptr && listens()) {
            Guard::Run([&] { (handler->*handle)(pointer); });
        }
    }
}

void TellEnter(const Ref<SceneObject>& object, Pointer& pointer) {
    Tell(object, PointerChange::Enter, &PointerEnter::OnPointerEnter, pointer);
}

void TellExit(const Ref<SceneObject>& object, Pointer& pointer) {
    Tell(object, PointerChange::Exit, &PointerExit::OnPointerExit, pointer);
}

void TellMove(const Ref<SceneObject>& object, Pointer& pointer) {
    if (!object) return;
    for (Selectable* const own : object->All<Selectable>()) {
        if (own->ActiveAndEnabled()) Guard::Run([&] { own->Take(PointerChange::Move, pointer); });
    }
}

}  // namespace

void PointerEvents::Step() {
    const InputState& input = PerWorld<InputState>();
    for (const TouchEvent& event : std::vector(input.TouchEvents())) {
        Finger* const finger = Find(event.Id);
        if (event.What == TouchEvent::Kind::Begin) {
            Begin(event.Id, event.Position);
        } else if (finger != nullptr && event.What == TouchEvent::Kind::Move) {
            finger->Where->m_Position = event.Position;
            Look(*finger);
        } else if (finger != nullptr) {
            End(*finger);
            std::erase_if(m_Fingers, [&](const auto& old) { return old.get() == finger; });
        }
    }
    // Losing the focus ends touches without an up event.
    std::erase_if(m_Fingers, [&](const auto& finger) { return !input.Touches().contains(finger->Where->Id()); });
    for (const auto& finger : m_Fingers) {
        Look(*finger);  // objects may move under a resting finger
        if (!finger->Where->m_Taken) TellMove(finger->Pressed, *finger->Where);
    }
}

void PointerEvents::Rest(float seconds) {
    m_RestUntil = Time::UnscaledNow() + seconds;
    for (const auto& finger : m_Fingers) finger->Where->Take();
}

void PointerEvents::Begin(int id, Vector2 position) {
    std::erase_if(m_Fingers, [id](const auto& old) { return old->Where->Id() == id; });
    Finger& finger = *m_Fingers.emplace_back(std::make_unique<Finger>());
    finger.Where = std::make_unique<Pointer>(id, position);
    if (Time::UnscaledNow() < m_RestUntil) return finger.Where->Take();
    finger.Under = Under(position);
    finger.Clicked = FirstThatHandles<PointerClick>(finger.Under);
    finger.Pressed = FirstThatHandles<PointerDown>(finger.Under);
    if (!finger.Pressed) finger.Pressed = finger.Clicked ? finger.Clicked : FirstThatHandles<PointerUp>(finger.Under);

    Guard::Run([&] { Touched.Raise(finger.Under.empty() ? nullptr : finger.Under.front().Get()); });
    Tell(finger.Pressed, PointerChange::Down, &PointerDown::OnPointerDown, *finger.Where);
    for (const Ref<SceneObject>& object : Chain(finger.Under)) {
        if (object != finger.Pressed) TellEnter(object, *finger.Where);
    }
}

void PointerEvents::Look(Finger& finger) {
    if (finger.Where->m_Taken) return Leave(finger, {});
    const Chain before = finger.Under, now = Under(finger.Where->Position());
    Leave(finger, now);
    finger.Under = now;
    for (const Ref<SceneObject>& object : now) {
        if (std::ranges::find(before, object) == before.end()) TellEnter(object, *finger.Where);
    }
}

void PointerEvents::Leave(Finger& finger, const Chain& now) {
    for (const Ref<SceneObject>& object : std::exchange(finger.Under, {})) {
        if (std::ranges::find(now, object) == now.end()) TellExit(object, *finger.Where);
    }
}

void PointerEvents::End(Finger& finger) {
    if (finger.Where->m_Taken) return Leave(finger, {});
    const Chain under = std::exchange(finger.Under, {});
    const auto isOver = [&](const Ref<SceneObject>& object) { return std::ranges::find(under, object) != under.end(); };
    if (finger.Pressed && isOver(finger.Pressed)) {
        Tell(finger.Pressed, PointerChange::Up, &PointerUp::OnPointerUp, *finger.Where);
        if (isOver(finger.Clicked)) {
            Tell(finger.Clicked, PointerChange::Click, &PointerClick::OnPointerClick, *finger.Where);
        }
    }
    for (const Ref<SceneObject>& object : under) {
        if (object != finger.Pressed) TellExit(object, *finger.Where);
    }
}

PointerEvents::Finger* PointerEvents::Find(int id) {
    const auto found = std::ranges::find_if(m_Fingers, [id](const auto& finger) { return finger->Where->Id() == id; });
    return found != m_Fingers.end() ? found->get() : nullptr;
}

PointerEvents::Chain PointerEvents::Under(Vector2 position) {
    Chain chain;
    for (SceneObject* object = PerWorld<Interface>().Hit(position); object != nullptr; object = object->Parent()) {
        chain.emplace_back(object);
    }
    return chain;
}

}  // namespace Ashvane::Engine
