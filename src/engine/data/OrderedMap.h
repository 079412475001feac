#pragma once

#include <algorithm>
#include <cstddef>
#include <utility>
#include <vector>

namespace Ashvane::Engine {

// A map that keeps the order in which its keys were added. Look-ups walk it: made for some dozens of entries.
template <class K, class V> class OrderedMap {
public:
    using key_type = K;
    using mapped_type = V;
    using value_type = std::pair<K, V>;
    using iterator = typename std::vector<value_type>::iterator;
    using const_iterator = typename std::vector<value_type>::const_iterator;

    iterator begin() { return m_Entries.begin(); }
    iterator end() { return m_Entries.end(); }
    const_iterator begin() const { return m_Entries.begin(); }
    const_iterator end() const { return m_Entries.end(); }
    std::size_t size() const { return m_Entries.size(); }
    bool empty() const { return m_Entries.empty(); }
    void clear() { m_Entries.clear(); }

    template <class Q> iterator find(const Q& key) {
        return std::ranges::find_if(m_Entries, [&](const value_type& entry) { return entry.first == key; });
    }
    template <class Q> const_iterator find(const Q& key) const {
        return std::ranges::find_if(m_Entries, [&](const value_type& entry) { return entry.first == key; });
    }
    template <class Q> bool contains(const Q& key) const { return find(key) != end(); }
    V& operator[](const K& key) {  // a new one goes last
        const iterator found = find(key);
        return found != end() ? found->second : m_Entries.emplace_back(key, V()).second;
    }
    std::size_t erase(const K& key) {
        return std::erase_if(m_Entries, [&](const value_type& entry) { return entry.first == key; });
    }

    bool operator==(const OrderedMap&) const = default;

private:
    std::vector<value_type> m_Entries;
};

}  // namespace Ashvane::Engine
