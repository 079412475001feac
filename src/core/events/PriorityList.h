#pragma once

#include <algorithm>
#include <list>
#include <utility>

#include "engine/base/PerWorld.h"

namespace Ashvane {

[[noreturn]] void ThrowTakenOut();  // for a list that was being iterated

template <class TItem> struct PriorityNode {
    TItem Item{};
    int Priority = 0;  // smaller numbers come first
};

// Items in ascending priority; items of equal priority stay in the order of their addition. Removed nodes go to a cache
// that all lists of one item type share, which saves allocations.
template <class TItem> class PriorityList {
    using Nodes = std::list<PriorityNode<TItem>>;

public:
    PriorityList() = default;
    PriorityList(const PriorityList&) = delete;
    PriorityList& operator=(const PriorityList&) = delete;

    int Count() const { return int(m_List.size()); }

    void Enqueue(TItem item, int priority) {
        const auto entry = std::ranges::find_if(m_List, [&](const auto& node) { return node.Priority > priority; });
        m_List.splice(entry, Cache(), GetNode(std::move(item), priority));
    }
    TItem Dequeue() {  // removes and returns the first item, or an empty one
        if (m_List.empty()) return TItem();
        TItem item = std::move(m_List.front().Item);
        ReleaseNode(m_List.begin());
        return item;
    }
    TItem Peek() const { return m_List.empty() ? TItem() : m_List.front().Item; }
    bool Contains(const TItem& item) const {
        return std::ranges::any_of(m_List, [&](const auto& node) { return node.Item == item; });
    }
    // Replaces all equal items in their places. Taken by value, since the arguments may be items of this list.
    void ResetItem(TItem oldItem, TItem newItem) {
        for (auto& node : m_List) {
            if (node.Item == oldItem) node.Item = newItem;
        }
    }
    template <class F> void ForEachItem(F change) {
        for (auto& node : m_List) change(node.Item);
    }

    void Remove(const TItem& item) {  // removes the first equal item
        RemoveFirst([&](const auto& node) { return node.Item == item; });
    }
    void Remove(const TItem& item, int priority) {
        RemoveFirst([&](const auto& node) { return node.Priority == priority && node.Item == item; });
    }
    void RemoveAll(TItem item) {
        RemoveAllIf([&](const auto& node) { return node.Item == item; });
    }
    void RemoveAll(TItem item, int priority) {
        RemoveAllIf([&](const auto& node) { return node.Priority == priority && node.Item == item; });
    }
    template <class F> void RemoveAllIf(F matches) {
        for (auto next = m_List.begin(); next != m_List.end();) {
            const auto node = next++;
            if (matches(*node)) ReleaseNode(node);
        }
    }
    void Clear() {
        RemoveAllIf([](const auto&) { return true; });
    }

    // Iterates over the nodes. Items may be replaced and added in the meantime; after a removal the next step throws.
    class Enumerator {
    public:
        Enumerator(const PriorityList& list, typename Nodes::const_iterator at)
            : m_Of(&list), m_At(at), m_Removals(list.m_Removals) {}
        const PriorityNode<TItem>& operator*() const { return *m_At; }
        Enumerator& operator++() {
            if (m_Removals != m_Of->m_Removals) ThrowTakenOut();
            ++m_At;
            return *this;
        }
        bool operator==(const Enumerator& other) const { return m_At == other.m_At; }

    private:
        const PriorityList* m_Of;
        typename Nodes::const_iterator m_At;
        unsigned m_Removals;
    };
    Enumerator begin() const { return {*this, m_List.begin()}; }
    Enumerator end() const { return {*this, m_List.end()}; }

private:
    struct SpareNodes {
        Nodes List;
    };
    static Nodes& Cache() { return Engine::PerWorld<SpareNodes>().List; }

    // Returns a detached node at the end of the cache: the one released last, or a new one.
    static typename Nodes::iterator GetNode(TItem item, int priority) {
        Nodes& cache = Cache();
        if (cache.empty()) cache.emplace_back();
        cache.back() = {std::move(item), priority};
        return std::prev(cache.end());
    }
    void ReleaseNode(typename Nodes::iterator node) {
        *node = {};
        Nodes& cache = Cache();
        cache.splice(cache.end(), m_List, node);
        m_Removals++;
    }
    template <class F> void RemoveFirst(F matches) {
        const auto node = std::ranges::find_if(m_List, matches);
        if (node != m_List.end()) ReleaseNode(node);
    }

    Nodes m_List;
    unsigned m_Removals = 0;
};

}  // namespace Ashvane
