#pragma once

#include <chrono>
#include <cstdint>
#include <optional>
#include <string>

#include "kit/runtime/Fwd.h"

namespace Halvexkit {

// Downloaded files in a folder, one file a key. Each is stored with the mark that its server gave it. A later request
// sends the mark, and the server answers with the file only when it has changed.
class FileDiskCache {
public:
    struct Entry {
        std::string Mark;  // the server's "ETag"
        std::string Bytes;
    };

    explicit FileDiskCache(std::string folder) : m_Folder(std::move(folder)) {}

    const std::string& Folder() const { return m_Folder; }
    std::optional<Entry> Find(const std::string& key) const;
    void Keep(const std::string& key, const Entry& entry) const;  // replaces an older entry

    // Deletes files of that age, then the oldest ones until the rest fits.
    void Trim(std::chrono::days maxAge, std::uint64_t maxBytes) const;

private:
    std::string m_Folder;
};

}  // namespace Halvexkit
