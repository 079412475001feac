#pragma once

#include <cstddef>
#include <list>
#include <memory>
#include <mutex>
#include <string>
#include <unordered_map>

#include "kit/runtime/Manager.h"

namespace Halvexkit {

using FileBytes = std::shared_ptr<const std::string>;  // nullptr when the file isn't in the cache

// Caches small files in memory. When the cache is full, the least recently used files are removed. Any thread may call.
class FileMemoryCacheManager : public Manager<FileMemoryCacheManager> {
public:
    // Both in bytes: all cached files together, and a single file, which isn't cached from this size on.
    static constexpr std::size_t MaxMemoryCacheSize = 52428800;
    static constexpr std::size_t MaxSingleFileMemoryCacheSize = 5242880;

    void AddDataToMemoryCache(const std::string& key, FileBytes data);
    FileBytes GetDataFromMemoryCache(const std::string& key);
    void ClearMemoryCache();
    std::size_t CurrentMemoryCacheSize() const;

private:
    struct CacheEntry {
        std::string Key;
        FileBytes data;
    };
    void Remove(std::list<CacheEntry>::iterator entry);

    std::list<CacheEntry> m_DataMemoryCache;  // least recently used first
    std::unordered_map<std::string, std::list<CacheEntry>::iterator> m_ByKey;
    std::size_t m_Size = 0;
    mutable std::mutex m_Lock;
};

}  // namespace Halvexkit
