#pragma once

#include <map>
#include <utility>

#include "engine/base/Error.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/services/profile/StorageBase.h"

namespace Halvexkit {

inline void WarnOfStorageDeletion() {
    DebugUtil::LogWarning(
        "You are deleting some of the contents of the storage, please double check if you really want to do this");
}

// A map of a profile record. Its changes count as changes of the profile.
template <class K, class V> class StorageDictionary {
public:
    explicit StorageDictionary(bool syncForce = false, bool syncForceRemote = false, Author by = Author::Player)
        : SyncForce(syncForce), SyncForceRemote(syncForceRemote), By(by) {}

    const bool SyncForce, SyncForceRemote;
    const Author By;

    void Add(K key, V value) {  // throws for a key that exists
        if (!m_Entries.try_emplace(std::move(key), std::move(value)).second) throw Engine::Error("the key is there");
        OnStorageChanged();
    }
    void Set(const K& key, V value) {
        const auto known = m_Entries.find(key);
        if (known != m_Entries.end() && known->second == value) return;
        m_Entries.insert_or_assign(key, std::move(value));
        OnStorageChanged();
    }
    void Clear() {  // counts as a change even when the map was empty
        WarnOfStorageDeletion();
        m_Entries.clear();
        OnStorageChanged();
    }
    bool Remove(const K& key) {  // counts as a change even without such a key
        WarnOfStorageDeletion();
        OnStorageChanged();
        return m_Entries.erase(key) > 0;
    }

    const V& operator[](const K& key) const {  // throws for an unknown key
        const V* const found = Find(key);
        if (found == nullptr) throw Engine::Error("the key isn't there");
        return *found;
    }
    const V* Find(const K& key) const {
        const auto found = m_Entries.find(key);
        return found != m_Entries.end() ? &found->second : nullptr;
    }
    const std::map<K, V>& Entries() const { return m_Entries; }
    std::map<K, V>& Loading() { return m_Entries; }  // for loading the profile, which doesn't count as a change

private:
    void OnStorageChanged() { CountStorageChange(By, SyncForce, SyncForceRemote); }

    std::map<K, V> m_Entries;
};

}  // namespace Halvexkit
