#include "engine/files/Files.h"

#include <fcntl.h>
#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <cerrno>
#include <cstdio>
#include <filesystem>
#include <mutex>
#include <system_error>

#include "engine/base/Log.h"
#include "engine/base/PerWorld.h"
#include "engine/files/Replacement.h"

namespace Ashvane::Engine::Files {

namespace {

constexpr std::size_t ChunkSize = 1 << 20;

struct Folders {
    std::mutex Lock;
    std::array<std::string, 6> Paths;
};

Outcome Result(int error, const std::string& path) {
    if (error == 0) return {};
    const bool isFull = error == ENOSPC || error == EDQUOT;
    const bool isSpecial = error == ENOENT || error == ENOTDIR || error == EACCES || error == EPERM ||
                           error == ENAMETOOLONG || error == EINVAL;
    return {.Good = false,
            .Plain = !isSpecial,
            .ResultCode = isFull ? Outcome::NoSpaceLeft : error,
            .Text = fmt::format("{}: {}", path, std::generic_category().message(error))};
}

bool IsMissing(const std::filesystem::path& path) {
    std::error_code none;
    return std::filesystem::status(path, none).type() == std::filesystem::file_type::not_found;
}

// Whether the path or a folder above it is a link to something that isn't there, such as a disk that isn't mounted.
bool LeadsNowhere(const std::string& path) {
    std::error_code none;
    for (std::filesystem::path part = path; part.has_relative_path() && IsMissing(part); part = part.parent_path()) {
        if (std::filesystem::is_symlink(part, none)) return true;
    }
    return false;
}

}  // namespace

void SetFolder(Folder folder, std::string path) {
    auto& folders = PerWorld<Folders>();
    std::lock_guard lock(folders.Lock);
    folders.Paths.at(std::size_t(folder)) = std::move(path);
}

std::string Path(Folder folder, std::string_view relative) {
    const bool isSafe = !relative.empty() && relative.front() != '/' && relative.find("..") == relative.npos &&
                        relative.find_first_of(std::string_view(":\0", 2)) == relative.npos;
    auto& folders = PerWorld<Folders>();
    std::lock_guard lock(folders.Lock);
    const std::string& root = folders.Paths.at(std::size_t(folder));
    return isSafe && !root.empty() ? fmt::format("{}/{}", root, relative) : std::string();
}

bool Holds(Folder folder, std::string_view path) {
    auto& folders = PerWorld<Folders>();
    std::lock_guard lock(folders.Lock);
    const std::string& root = folders.Paths.at(std::size_t(folder));
    return !root.empty() && path.size() > root.size() && path.starts_with(root) && path[root.size()] == '/';
}

bool MayExist(const std::string& path) { return !IsMissing(path) || LeadsNowhere(path); }

ReadOutcome TryRead(const std::string& path) {
    constexpr std::size_t Spare = 4096;  // read size for files that report no size, such as those of /proc
    FileHandle file;
    int error = file.Open(path, O_RDONLY);
    if ((error == ENOENT || error == ENOTDIR) && !LeadsNowhere(path)) return {};
    std::string bytes;
    bytes.reserve(std::size_t(file.Size()) + Spare);
    for (std::size_t before = 1; error == 0 && before != bytes.size();) {
        before = bytes.size();
        error = file.Read(bytes, std::max(bytes.capacity() - before, Spare));
    }
    if (error != 0) return {.Trouble = Result(error, path).Text};
    return {.Bytes = std::move(bytes)};
}

std::optional<std::string> Read(const std::string& path) {
    ReadOutcome outcome = TryRead(path);
    if (!outcome.Trouble.empty()) Log::Write(LogLevel::Error, outcome.Trouble);
    return std::move(outcome.Bytes);
}

Outcome Write(const std::string& path, std::string_view bytes) {
    Replacement file(path);
    file.Write(bytes);
    return Result(file.Finish(), path);
}

Outcome TryWrite(const std::string& path, std::size_t size) {
    return Result(Replacement(path).Write(std::string(size, ' ')), path);
}

Outcome Append(const std::string& path, std::string_view bytes) {
    FileHandle file;
    if (const int error = file.Open(path, O_WRONLY | O_CREAT | O_APPEND)) return Result(error, path);
    const std::int64_t before = file.Size();
    const int error = file.Write(bytes);
    if (error != 0) file.Resize(before);
    return Result(error, path);
}

Outcome Copy(const std::string& from, const std::string& to) {
    FileHandle source;
    if (const int error = source.Open(from, O_RDONLY)) return Result(error, from);
    Replacement target(to);
    std::string chunk;
    do {
        chunk.clear();
        if (const int error = source.Read(chunk, ChunkSize)) return Result(error, from);
        if (const int error = target.Write(chunk)) return Result(error, to);
    } while (!chunk.empty());
    return Result(target.Finish(), to);
}

Outcome Move(const std::string& from, const std::string& to) {
    FileHandle file;
    int error = file.Open(from, O_RDONLY);
    if (error == 0) error = file.Flush();
    if (error == 0 && std::rename(from.c_str(), to.c_str()) != 0) error = errno;
    return Result(error == 0 ? FlushFolder(to) : error, to);
}

}  // namespace Ashvane::Engine::Files
