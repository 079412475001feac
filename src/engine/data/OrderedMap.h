#pragma once

#include <algorithm>
#include <cstddef>
#include <unordered_map>
#include <utility>
#include <vector>

namespace Ashvane::Engine {

// A map that keeps the order in which its keys were added. Look-ups search a few entries one by one, and use a hash
// index for many.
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
    void clear() {
        m_Entries.clear();
        m_Places.clear();
    }

    template <class Q> iterator find(const Q& key) { return begin() + std::ptrdiff_t(PlaceOf(key)); }
    template <class Q> const_iterator find(const Q& key) const { return begin() + std::ptrdiff_t(PlaceOf(key)); }
    template <class Q> bool contains(const Q& key) const { return PlaceOf(key) != size(); }
    V& operator[](const K& key) {  // adds a missing key at the end
        const std::size_t place = PlaceOf(key);
        if (place != size()) return m_Entries[place].second;
        m_Entries.emplace_back(key, V());
        if (!m_Places.empty()) {
            m_Places.emplace(m_Entries.back().first, place);  // `key` may have been in an entry that has moved
        } else if (size() > Few) {
            BuildIndex();
        }
        return m_Entries.back().second;
    }
    std::size_t erase(const K& key) {
        const std::size_t erased =
            std::erase_if(m_Entries, [&](const value_type& entry) { return entry.first == key; });
        if (erased > 0) BuildIndex();
        return erased;
    }

    bool operator==(const OrderedMap& other) const { return m_Entries == other.m_Entries; }

private:
    static constexpr std::size_t Few = 64;

    template <class Q> std::size_t PlaceOf(const Q& key) const {  // the size when the key is missing
        if (!m_Places.empty()) {
            const auto found = m_Places.find(K(key));
            return found != m_Places.end() ? found->second : size();
        }
        const auto found = std::ranges::find_if(m_Entries, [&](const value_type& entry) { return entry.first == key; });
        return std::size_t(found - m_Entries.begin());
    }
    void BuildIndex() {
        m_Places.clear();
        if (size() <= Few) return;
        for (std::size_t i = 0; i < size(); i++) m_Places.emplace(m_Entries[i].first, i);
    }

    std::vector<value_type> m_Entries;
    std::unordered_map<K, std::size_t> m_Places;  // index by key, filled once there are many entries
};

}  // namespace Ashvane::Engine
