#pragma once

#include <exception>
#include <string>
#include <utility>

#include "core/events/PriorityList.h"

namespace Ashvane {

void ReportListener(const std::string& name, std::exception_ptr error);  // "Actor::OnHurt" failed

// What all listener lists do, whatever their listeners take.
template <class TDelegate> class AbstractNiceDelegate {
public:
    int Count() const { return m_Delegates.Count(); }  // entries that wait to be taken out included

    void AddListener(TDelegate listener, int priority = 0) {  // ignored when it is here already
        if (!listener || m_Delegates.Contains({listener})) return;
        m_Delegates.Enqueue({std::move(listener), ++m_Additions}, priority);
    }
    void RemoveListener(const TDelegate& listener) {
        if (!listener) return;
        m_Delegates.ForEachItem([&, removed = Entry{listener}](Entry& entry) {
            if (entry != removed) return;
            if (m_Running == nullptr) entry = {};
            entry.Removed = true;  // one that may be running keeps its receiver until the raise is over
        });
        m_Obsolete = true;
    }
    void Clear() {
        if (m_Running == nullptr) return m_Delegates.Clear();
        m_Delegates.ForEachItem([](Entry& entry) { entry.Removed = true; });
        m_Obsolete = true;
    }
    void RemoveObsolete() {  // takes out what was removed, once no raise of this list runs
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

    // Calls whoever listens now, in the order of priority. A listener may remove and add any: what is removed isn't
    // called any more, what is added hears the next raise. He may also end the owner of this list, and with it the
    // raise. An error is reported and disturbs nobody else.
    template <class... A> void Raise(A&&... arguments) {
        const unsigned newest = m_Additions;
        Running raise{m_Running};
        m_Running = &raise;
        for (const auto& node : m_Delegates) {
            if (node.Item.Number > newest || node.Item.Removed) continue;
            const TDelegate listener = node.Item.Listener;  // holds what it may hold until the call is over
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
    struct Running {  // a raise
        Running* Outer = nullptr;
        bool ListGone = false;
    };
    struct Entry {
        TDelegate Listener;   // empty: removed
        unsigned Number = 0;  // in the order of addition
        bool Removed = false;

        bool IsOver() const { return Removed || !Listener || Listener.Gone(); }
        bool operator==(const Entry& other) const { return !Removed && !other.Removed && Listener == other.Listener; }
    };

    PriorityList<Entry> m_Delegates;
    unsigned m_Additions = 0;
    Running* m_Running = nullptr;  // the innermost raise
    bool m_Obsolete = false;       // there may be something to take out
};

}  // namespace Ashvane
