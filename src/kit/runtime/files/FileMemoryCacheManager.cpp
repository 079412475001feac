#include "kit/runtime/files/FileMemoryCacheManager.h"

#include <utility>

#include "kit/runtime/DebugUtil.h"

namespace Halvexkit {

void FileMemoryCacheManager::AddDataToMemoryCache(const std::string& key, FileBytes data) {
    if (data == nullptr || key.empty() || data->size() >= MaxSingleFileMemoryCacheSize) return;
    std::lock_guard lock(m_Lock);
    if (const auto known = m_ByKey.find(key); known != m_ByKey.end()) Remove(known->second);
    while (!m_DataMemoryCache.empty() && m_Size + data->size() > MaxMemoryCacheSize) Remove(m_DataMemoryCache.begin());
    m_Size += data->size();
    m_DataMemoryCache.push_back({key, std::move(data)});
    m_ByKey[key] = std::prev(m_DataMemoryCache.end());
    DebugUtil::Log("File data memory cache size : {0}", m_Size);
}

FileBytes FileMemoryCacheManager::GetDataFromMemoryCache(const std::string& key) {
    std::lock_guard lock(m_Lock);
    const auto known = m_ByKey.find(key);
    if (known == m_ByKey.end()) return nullptr;
    m_DataMemoryCache.splice(m_DataMemoryCache.end(), m_DataMemoryCache, known->second);
    return known->second->data;
}

void FileMemoryCacheManager::ClearMemoryCache() {
    std::lock_guard lock(m_Lock);
    m_DataMemoryCache.clear();
    m_ByKey.clear();
    m_Size = 0;
}

std::size_t FileMemoryCacheManager::CurrentMemoryCacheSize() const {
    std::lock_guard lock(m_Lock);
    return m_Size;
}

void FileMemoryCacheManager::Remove(std::list<CacheEntry>::iterator entry) {
    m_Size -= entry->data->size();
    m_ByKey.erase(entry->Key);
    m_DataMemoryCache.erase(entry);
}

}  // namespace Halvexkit
