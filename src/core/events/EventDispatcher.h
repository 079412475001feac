#pragma once

#include <type_traits>

#include "core/events/NiceDelegate.h"
#include "engine/base/PerWorld.h"

namespace Ashvane {

// An event is a small record, and its type is its key. Everything that the record points to must live until `Invoke`
// returns.
template <class T>
concept IGameEvent = std::is_aggregate_v<T>;

// Carries events between classes that don't know each other. `Invoke` calls every listener before it returns.
template <IGameEvent TEvent> class EventDispatcher {
public:
    using Listener = Engine::Listener<const TEvent&>;

    static void AddListener(Listener listener, int priority = 0) { List().AddListener(std::move(listener), priority); }
    static void RemoveListener(const Listener& listener) { List().RemoveListener(listener); }
    static void Invoke(const TEvent& event) { List().Invoke(event); }

private:
    struct Bus {
        NiceDelegate<const TEvent&> Listener;
    };
    static NiceDelegate<const TEvent&>& List() { return Engine::PerWorld<Bus>().Listener; }
};

class EventDispatcherExtension {
public:
    template <IGameEvent TEvent> static void Invoke(const TEvent& event) { EventDispatcher<TEvent>::Invoke(event); }
};

}  // namespace Ashvane
