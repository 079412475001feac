/*
 * Wraps a vector so that changes made through its methods are reported to the profile, which
 * otherwise wouldn't know that it has to be saved. Insertions at a place share InsertRange and
 * removals by index share RemoveRange, so the checks and the report sit there. Loading hands out
 * the bare vector and reports nothing.
 */
#pragma once

#include <algorithm>
#include <cstddef>
#include <type_traits>
#include <utility>
#include <vector>

#include "kit/services/profile/StorageDictionary.h"

namespace Halvexkit {

// A list of a profile record. Each call that changes it counts as one change of the profile. An index outside the list
// throws.
template <class V> class StorageList {
public:
    // Takes no author, unlike StorageDictionary: changes of a list count as the player's.
    explicit StorageList(bool syncForce = false, bool syncForceRemote = false)
        : SyncForce(syncForce), SyncForceRemote(syncForceRemote) {}

    // Being const, these also rule out assigning one list to another, which would bypass the
    // report.
    const bool SyncForce, SyncForceRemote;

    void Add(V item) {
        m_Items.push_back(std::move(item));
        OnStorageChanged();
    }
    void AddRange(const std::vector<V>& items) { InsertRange(m_Items.size(), items); }
    // The braces make a vector of one item, also when V is a number.
    void Insert(std::size_t index, V item) { InsertRange(index, {std::move(item)}); }
    void InsertRange(std::size_t index, const std::vector<V>& items) {
        // The end is a valid place here: a list of three items accepts 0 to 3, and 3 appends.
        Check(index <= m_Items.size());
        m_Items.insert(m_Items.begin() + std::ptrdiff_t(index), items.begin(), items.end());
        OnStorageChanged();
    }
    void Set(std::size_t index, V value) {
        Check(index < m_Items.size());
        // An equal value is no change, so nothing is reported or saved for it.
        if (m_Items[index] == value) return;
        m_Items[index] = std::move(value);
        OnStorageChanged();
    }

    void Clear() {  // counts as a change even when the list was empty
        WarnOfStorageDeletion();
        m_Items.clear();
        OnStorageChanged();
    }
    bool Remove(const V& item) {  // removes the first equal item; counts as a change even without one
        WarnOfStorageDeletion();
        OnStorageChanged();
        const auto found = std::ranges::find(m_Items, item);
        if (found == m_Items.end()) return false;
        m_Items.erase(found);
        return true;
    }
    // Returns how many items went. The call counts as one change, whether it removes several items
    // or none.
    template <class F> std::size_t RemoveAll(F matches) {
        WarnOfStorageDeletion();
        OnStorageChanged();
        return std::erase_if(m_Items, std::move(matches));
    }
    void RemoveAt(std::size_t index) { RemoveRange(index, 1); }
    void RemoveRange(std::size_t index, std::size_t count) {
        WarnOfStorageDeletion();
        // Subtracts instead of adding index and count, whose sum could overflow. With five items
        // and index 3, a count up to 2 passes. The first condition has to come first, as it keeps
        // the unsigned difference from wrapping around.
        Check(index <= m_Items.size() && count <= m_Items.size() - index);
        const auto first = m_Items.begin() + std::ptrdiff_t(index);
        m_Items.erase(first, first + std::ptrdiff_t(count));
        OnStorageChanged();
    }

    void Reverse() {
        WarnOfNewOrder();
        std::ranges::reverse(m_Items);
        OnStorageChanged();
    }
    // The order of equal items isn't kept, and isBefore has to be a strict order: false for two
    // equal items.
    template <class F> void Sort(F isBefore) {
        WarnOfNewOrder();
        std::ranges::sort(m_Items, std::move(isBefore));
        OnStorageChanged();
    }

    const V& operator[](std::size_t index) const {
        Check(index < m_Items.size());
        return m_Items[index];
    }
    // Builds a separate vector and leaves the list alone, so nothing is reported. The function has
    // to return a value, since a vector can't hold references.
    template <class F> auto ConvertAll(F convert) const {
        std::vector<std::invoke_result_t<F, const V&>> converted;
        converted.reserve(m_Items.size());
        for (const V& item : m_Items) converted.push_back(convert(item));
        return converted;
    }
    const std::vector<V>& Items() const { return m_Items; }
    std::vector<V>& Loading() { return m_Items; }  // for loading the profile, which doesn't count as a change

private:
    static void Check(bool inside) {
        if (!inside) throw Engine::Error("the list has no such place");
    }
    static void WarnOfNewOrder() {
        DebugUtil::LogWarning(
            "You are changing some structures of the storage, please double check if you really want to do this");
    }
    // Runs once for each changing call, however many items it touches, so a long AddRange asks for
    // one save.
    void OnStorageChanged() { CountStorageChange(Author::Player, SyncForce, SyncForceRemote); }

    std::vector<V> m_Items;
};

}  // namespace Halvexkit
