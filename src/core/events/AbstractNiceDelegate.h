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
            if (m_Raises == 0) entry = {};
            entry.Removed = true;  // one that may be running keeps its receiver until the raise is over
        });
        m_Obsolete = true;
    }
    void Clear() {
        if (m_Raises == 0) return m_Delegates.Clear();
        m_Delegates.ForEachItem([](Entry& entry) { entry.Removed = true; });
        m_Obsolete = true;
    }
    void RemoveObsolete() {  // takes out what was removed, once no raise of this list runs
        if (m_Raises > 0 || !std::exchange(m_Obsolete, false)) return;
        m_Delegates.RemoveAllIf([](const auto& node) { return node.Item.IsOver(); });
    }

protected:
    ~AbstractNiceDelegate() = default;

    // Calls whoever listens now, in the order of priority. A listener may remove and add any: what is removed isn't
    // called any more, what is added hears the next raise. An error is reported and disturbs nobody else.
    template <class... A> void Raise(A&&... arguments) {
        const unsigned newest = m_Additions;
        m_Raises++;
        for (const auto& node : m_Delegates) {
            const Entry& entry = node.Item;
            if (entry.Number > newest || entry.Removed) continue;
            try {
                if (!entry.Listener.Call(arguments...)) m_Obsolete = true;
            } catch (...) {
                ReportListener(entry.Listener.Name(), std::current_exception());
            }
        }
        m_Raises--;
        RemoveObsolete();
    }

private:
    struct Entry {
        TDelegate Listener;   // empty: removed
        unsigned Number = 0;  // in the order of addition
        bool Removed = false;

        bool IsOver() const { return Removed || !Listener || Listener.Gone(); }
        bool operator==(const Entry& other) const { return !Removed && !other.Removed && Listener == other.Listener; }
    };

    PriorityList<Entry> m_Delegates;
    unsigned m_Additions = 0;
    int m_Raises = 0;         // that run, one inside the other
    bool m_Obsolete = false;  // there may be something to take out
};

}  // namespace Ashvane
