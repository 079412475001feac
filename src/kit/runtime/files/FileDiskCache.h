#pragma once

#include <chrono>
#include <cstdint>
#include <optional>
#include <string>

#include "kit/runtime/Fwd.h"

namespace Halvexkit {

// Caches downloaded files in a folder, by key. Each is stored with the server's ETag. A later request sends the ETag,
// and the server only sends the file when it has changed.
class FileDiskCache {
public:
    struct Entry {
        std::string Mark;  // the server's ETag
        std::string Bytes;
    };

    explicit FileDiskCache(std::string folder) : m_Folder(std::move(folder)) {}

    const std::string& Folder() const { return m_Folder; }
    std::optional<Entry> Find(const std::string& key) const;
    void Keep(const std::string& key, const Entry& entry) const;  // replaces an older entry

    // Deletes files older than `maxAge`, then the oldest ones until the rest has at most `maxBytes`.
    void Trim(std::chrono::days maxAge, std::uint64_t maxBytes) const;

private:
    std::string m_Folder;
};

}  // namespace Halvexkit
