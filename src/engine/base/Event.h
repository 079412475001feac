#pragma once

#include <algorithm>
#include <memory>
#include <mutex>
#include <utility>
#include <vector>

#include "engine/base/Listener.h"

namespace Ashvane::Engine {

// A list of listeners. Any thread may add, remove and raise: the list is copied when it changes.
template <class... A> class Event {
public:
    Event() = default;
    Event(const Event&) = delete;
    Event& operator=(const Event&) = delete;

    void Add(Listener<A...> listener) {
        if (!listener) return;
        Change([&](List& list) {
            std::erase_if(list, [](const Listener<A...>& old) { return old.Gone(); });
            list.push_back(std::move(listener));
        });
    }

    void Remove(const Listener<A...>& listener) {  // the last equal one
        Change([&](List& list) {
            const auto last = std::find(list.rbegin(), list.rend(), listener);
            if (last != list.rend()) list.erase(std::next(last).base());
        });
    }

    // Calls the listeners in the order they were added. Changes during the call count from the next one. An exception
    // of a listener reaches the caller, and the listeners after it aren't called.
    void Raise(A... arguments) const {
        const std::shared_ptr<const List> list = Current();
        if (list == nullptr) return;
        for (const Listener<A...>& listener : *list) listener(arguments...);
    }

    bool Empty() const {
        const std::shared_ptr<const List> list = Current();
        return list == nullptr || std::ranges::all_of(*list, &Listener<A...>::Gone);
    }

private:
    using List = std::vector<Listener<A...>>;

    std::shared_ptr<const List> Current() const {
        std::lock_guard lock(m_Lock);
        return m_List;
    }

    template <class F> void Change(F change) {
        // Released outside the lock: a listener may own its receiver, whose destructor may use this event.
        std::shared_ptr<const List> old;
        std::lock_guard lock(m_Lock);
        auto list = m_List ? std::make_shared<List>(*m_List) : std::make_shared<List>();
        change(*list);
        old = std::exchange(m_List, std::move(list));
    }

    mutable std::mutex m_Lock;
    std::shared_ptr<const List> m_List;
};

}  // namespace Ashvane::Engine
