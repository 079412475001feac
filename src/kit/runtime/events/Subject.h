#pragma once

#include <algorithm>
#include <memory>
#include <utility>
#include <vector>

#include "engine/base/Ref.h"
#include "kit/runtime/Fwd.h"
#include "kit/runtime/events/EventSpawner.h"
#include "kit/runtime/events/IEventHandler.h"
#include "kit/runtime/events/ISubject.h"

namespace Halvexkit {

// An event with its data and its handlers. Every event class derives from `Subject<itself>`. Events are values; each
// has the handlers that were subscribed when `EventManager` created it.
template <class Type> class Subject : public ISubject {
public:
    bool Subscribe(IEventHandler<Type>& handler) { return Add({&handler, nullptr}); }
    bool Subscribe(std::shared_ptr<IEventHandler<Type>> handler) {  // the event shares the handler
        IEventHandler<Type>* const target = handler.get();
        return Add({target, std::move(handler)});
    }
    bool Unsubscribe(const IEventHandler<Type>& handler) {  // true even if it wasn't subscribed
        const auto found =
            std::ranges::find(m_Handlers, &handler, [](const Entry& entry) { return entry.Target.Get(); });
        if (found == m_Handlers.end()) return true;
        const Entry ended = std::move(*found);  // destroyed last, because its destructor may change the list
        m_Handlers.erase(found);
        return true;
    }

    bool HasHandlers() const {
        return std::ranges::any_of(m_Handlers, [](const Entry& entry) { return !entry.IsGone(); });
    }

    // Calls the handlers in the order of their subscription, on this thread. After an exception, which reaches the
    // caller, the remaining handlers aren't called.
    void Trigger() const override {
        for (const Entry& entry : m_Handlers) Notify(entry.Target.Get());
    }
    void Notify(IEventHandler<Type>* handler) const {
        if (handler != nullptr) handler->OnNotify(Self());
    }
    virtual void TriggerInMainThread() const {  // with a copy of the current data
        EventSpawner::TriggerInMainThread(std::make_shared<Type>(Self()));
    }

    Type Clone() const {  // a new event with the same handlers, without the data
        Type event;
        static_cast<Subject&>(event).m_Handlers = m_Handlers;
        return event;
    }

private:
    friend Type;
    Subject() = default;

    struct Entry {
        Engine::Ref<IEventHandler<Type>> Target;
        std::shared_ptr<IEventHandler<Type>> Held;

        bool IsGone() const { return !Target || Target->IsGone(); }
    };

    const Type& Self() const { return static_cast<const Type&>(*this); }
    bool Add(Entry entry) {
        std::vector<Entry> ended;  // destroyed last, because their destructors may change the list
        std::erase_if(m_Handlers, [&](const Entry& old) {
            if (old.IsGone()) ended.push_back(old);
            return old.IsGone();
        });
        const bool known =
            std::ranges::any_of(m_Handlers, [&](const Entry& old) { return old.Target == entry.Target; });
        if (!known) m_Handlers.push_back(std::move(entry));
        return true;
    }

    std::vector<Entry> m_Handlers;
};

}  // namespace Halvexkit
