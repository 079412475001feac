#pragma once

#include <map>
#include <memory>
#include <mutex>
#include <typeindex>
#include <utility>

#include "kit/runtime/events/Subject.h"

namespace Halvexkit {

// The handlers of all event classes. Any thread may subscribe handlers and create events.
class SubjectAggregation {
public:
    template <class T> bool Subscribe(IEventHandler<T>& handler) {
        std::lock_guard lock(m_Lock);
        return Template<T>().Subscribe(handler);
    }
    // Returns the handler that calls `action`; pass it to `Unsubscribe`.
    template <class T> std::shared_ptr<IEventHandler<T>> Subscribe(Engine::Listener<const T&> action) {
        const std::shared_ptr<IEventHandler<T>> handler = std::make_shared<EventFunctor<T>>(std::move(action));
        std::lock_guard lock(m_Lock);
        Template<T>().Subscribe(handler);
        return handler;
    }
    template <class T> bool Unsubscribe(const IEventHandler<T>& handler) {  // true even if it wasn't subscribed
        std::lock_guard lock(m_Lock);
        return Template<T>().Unsubscribe(handler);
    }

    // Creates an event for the handlers that are subscribed now. Its own `Trigger` raises it:
    //     EventManager::Instance().Trigger<ProfileReplacedEvent>().Data(true).Trigger();
    template <class T> T Trigger() const {
        std::lock_guard lock(m_Lock);
        const auto known = m_MsgTemplates.find(typeid(T));
        return known != m_MsgTemplates.end() ? static_cast<const T&>(*known->second).Clone() : T();
    }

private:
    template <class T> T& Template() {
        std::unique_ptr<ISubject>& known = m_MsgTemplates[typeid(T)];
        if (known == nullptr) known = std::make_unique<T>();
        return static_cast<T&>(*known);
    }

    std::map<std::type_index, std::unique_ptr<ISubject>> m_MsgTemplates;  // never raised; they store the handlers
    mutable std::recursive_mutex m_Lock;  // recursive: the destructor of a handler may unsubscribe others
};

}  // namespace Halvexkit
