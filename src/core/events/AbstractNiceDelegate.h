#pragma once

#include <algorithm>
#include <exception>
#include <string>
#include <utility>

#include "core/events/PriorityList.h"

namespace Ashvane {

// Reports an error of the listener `name`, such as "Actor::OnHurt".
void ReportListener(const std::string& name, std::exception_ptr error);

// Common part of all listener lists. TDelegate is the type of the listeners.
template <class TDelegate> class AbstractNiceDelegate {
public:
    // Includes removed listeners that `RemoveObsolete` hasn't taken out yet.
    int Count() const { return m_Delegates.Count(); }

    void AddListener(TDelegate listener, int priority = 0) {  // ignores a listener that the list already has
        if (!listener || m_Delegates.Contains({listener})) return;
        if (m_Running == nullptr && Count() >= m_CountToSweep) {  // a list that is never raised must not grow forever
            m_Delegates.RemoveAllIf([](const auto& node) { return node.Item.IsOver(); });
            m_CountToSweep = std::max(LeastCountToSweep, 2 * Count());
        }
        m_Delegates.Enqueue({std::move(listener), ++m_Additions}, priority);
    }
    void RemoveListener(const TDelegate& listener) {
        if (!listener) return;
        m_Delegates.ForEachItem([&, removed = Entry{listener}](Entry& entry) {
            if (entry != removed) return;
            if (m_Running == nullptr) entry = {};
            entry.Removed = true;  // a listener that may be running keeps its receiver until the raise is over
        });
        m_Obsolete = true;
    }
    void Clear() {
        if (m_Running == nullptr) return m_Delegates.Clear();
        m_Delegates.ForEachItem([](Entry& entry) { entry.Removed = true; });
        m_Obsolete = true;
    }
    void RemoveObsolete() {  // takes out removed listeners, unless a raise of this list is running
        if (m_Running != nullptr || !std::exchange(m_Obsolete, false)) return;
        m_Delegates.RemoveAllIf([](const auto& node) { return node.Item.IsOver(); });
    }

protected:
    AbstractNiceDelegate() = default;
    ~AbstractNiceDelegate() {
        for (Running* raise = m_Running; raise != nullptr; raise = raise->Outer) raise->ListGone = true;
    }
    AbstractNiceDelegate(const AbstractNiceDelegate&) = delete;
    AbstractNiceDelegate& operator=(const AbstractNiceDelegate&) = delete;

    // Calls the listeners in order of priority. A listener may add and remove others: removed ones aren't called any
    // more, added ones are called from the next raise on. A listener may also destroy the owner of this list, which
    // ends the raise. Errors are reported, and the other listeners are still called.
    template <class... A> void Raise(A&&... arguments) {
        const unsigned newest = m_Additions;
        Running raise{m_Running};
        m_Running = &raise;
        for (const auto& node : m_Delegates) {
            if (node.Item.Number > newest || node.Item.Removed) continue;
            // A copy, which keeps alive what the listener holds until the call is over.
            const TDelegate listener = node.Item.Listener;
            bool isThere = true;
            try {
                isThere = listener.Call(arguments...);
            } catch (...) {
                ReportListener(listener.Name(), std::current_exception());
            }
            if (raise.ListGone) return;
            if (!isThere) m_Obsolete = true;
        }
        m_Running = raise.Outer;
        RemoveObsolete();
    }

private:
    struct Running {  // one running call of `Raise`
        Running* Outer = nullptr;
        bool ListGone = false;
    };
    struct Entry {
        TDelegate Listener;   // empty when removed
        unsigned Number = 0;  // counts up with each addition
        bool Removed = false;

        bool IsOver() const { return Removed || !Listener || Listener.Gone(); }
        bool operator==(const Entry& other) const { return !Removed && !other.Removed && Listener == other.Listener; }
    };

    static constexpr int LeastCountToSweep = 32;

    PriorityList<Entry> m_Delegates;
    int m_CountToSweep = LeastCountToSweep;
    unsigned m_Additions = 0;
    Running* m_Running = nullptr;  // the innermost raise
    bool m_Obsolete = false;       // there may be entries to take out
};

}  // namespace Ashvane
