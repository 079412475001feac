#include "kit/runtime/files/FileDiskCache.h"

#include <algorithm>
#include <filesystem>
#include <utility>
#include <vector>

#include "engine/files/Files.h"
#include "kit/runtime/DebugUtil.h"

namespace Halvexkit {

namespace {

struct KeptFile {
    std::filesystem::file_time_type Written;
    std::uint64_t Size = 0;
    std::filesystem::path Path;
};

std::vector<KeptFile> OldestFirst(const std::string& folder) {
    std::vector<KeptFile> files;
    std::error_code failure;  // a file that another process deletes meanwhile is skipped
    for (const auto& entry : std::filesystem::directory_iterator(folder, failure)) {
        const KeptFile file{entry.last_write_time(failure), entry.file_size(failure), entry.path()};
        if (!failure) files.push_back(file);
    }
    std::ranges::sort(files, {}, &KeptFile::Written);
    return files;
}

}  // namespace

// The first line of a file is the ETag. It is sent in a request's header, so a file with control characters there is
// ignored.
std::optional<FileDiskCache::Entry> FileDiskCache::Find(const std::string& key) const {
    const std::optional<std::string> file = Engine::Files::Read(m_Folder + "/" + key);
    const std::size_t line = file ? file->find('\n') : std::string::npos;
    if (line == std::string::npos) return std::nullopt;
    Entry entry{file->substr(0, line), file->substr(line + 1)};
    const bool damaged = std::ranges::any_of(entry.Mark, [](char c) { return static_cast<unsigned char>(c) < ' '; });
    return damaged ? std::nullopt : std::optional(std::move(entry));
}

void FileDiskCache::Keep(const std::string& key, const Entry& entry) const {
    const Engine::Files::Outcome outcome = Engine::Files::Write(m_Folder + "/" + key, entry.Mark + "\n" + entry.Bytes);
    if (!outcome.Good) DebugUtil::LogWarning("a download can't be kept: {0}", outcome.Text);
}

void FileDiskCache::Trim(std::chrono::days maxAge, std::uint64_t maxBytes) const {
    const std::vector<KeptFile> files = OldestFirst(m_Folder);
    const auto oldest = std::filesystem::file_time_type::clock::now() - maxAge;
    std::uint64_t size = 0;
    for (const KeptFile& file : files) size += file.Size;
    for (const KeptFile& file : files) {
        if (file.Written >= oldest && size <= maxBytes) break;
        std::error_code failure;
        std::filesystem::remove(file.Path, failure);
        size -= file.Size;
    }
}

}  // namespace Halvexkit
