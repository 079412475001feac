#include "engine/files/FileHandle.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <filesystem>
#include <utility>

#include "engine/base/PerWorld.h"
#include "engine/files/Files.h"

namespace Ashvane::Engine::Files {

namespace {

// Repeats a system call that a signal interrupted.
template <class F> auto Repeat(F call) {
    auto result = call();
    while (result < 0 && errno == EINTR) result = call();
    return result;
}

constexpr mode_t OwnersOnly = S_IRUSR | S_IWUSR, Everybodys = 0666;  // less what the user has forbidden in general

}  // namespace

int FileHandle::Open(const std::string& path, int flags) {
    Close();
    if (path.find('\0') != std::string::npos) return EINVAL;
    const bool isPlayers = WorldState::Any() && Holds(Folder::Persistent, path);
    flags |= O_CLOEXEC | (isPlayers ? O_NONBLOCK : 0);  // a pipe in a file's place would make the game wait
    const auto attempt = [&] { return open(path.c_str(), flags, isPlayers ? OwnersOnly : Everybodys); };
    m_Id = Repeat(attempt);
    if (m_Id < 0 && errno == ENOENT && (flags & O_CREAT) != 0) {
        std::error_code failure;
        std::filesystem::create_directories(std::filesystem::path(path).parent_path(), failure);
        if (failure) return failure.value();
        m_Id = Repeat(attempt);
    }
    if (m_Id < 0) return errno;
    return isPlayers ? CheckPlayersFile((flags & O_CREAT) != 0) : 0;
}

int FileHandle::CheckPlayersFile(bool isWritten) {
    struct stat facts{};
    if (fstat(m_Id, &facts) != 0) return errno;
    if (S_ISDIR(facts.st_mode)) return 0;
    if (!S_ISREG(facts.st_mode)) {
        Close();
        return ENXIO;  // the system's own error for a pipe that nobody reads
    }
    // An earlier version of the game may have made the file readable for everybody.
    if (isWritten && (facts.st_mode & 0777) != OwnersOnly) fchmod(m_Id, OwnersOnly);
    return 0;
}

void FileHandle::Close() {
    if (m_Id < 0) return;
    flock(m_Id, LOCK_UN);  // a child process that hasn't begun its own program yet would keep the lock
    close(std::exchange(m_Id, -1));
}

int FileHandle::Read(std::string& into, std::size_t most) {
    const std::size_t size = into.size();
    into.resize(size + most);
    const auto count = Repeat([&] { return read(m_Id, into.data() + size, most); });
    const int error = count < 0 ? errno : 0;
    into.resize(size + (count < 0 ? 0 : std::size_t(count)));
    return error;
}

int FileHandle::Write(std::string_view bytes) {
    while (!bytes.empty()) {
        const auto count = Repeat([&] { return write(m_Id, bytes.data(), bytes.size()); });
        if (count < 0) return errno;
        bytes.remove_prefix(std::size_t(count));
    }
    return 0;
}

int FileHandle::Flush() {
    return Repeat([&] { return fsync(m_Id); }) < 0 ? errno : 0;
}

int FileHandle::Resize(std::int64_t size) {
    return Repeat([&] { return ftruncate(m_Id, size); }) < 0 ? errno : 0;
}

void FileHandle::Lock() {
    Repeat([&] { return flock(m_Id, LOCK_EX); });
}

bool FileHandle::TryLock() {
    return Repeat([&] { return flock(m_Id, LOCK_EX | LOCK_NB); }) == 0 || errno != EWOULDBLOCK;
}

std::int64_t FileHandle::Size() {
    struct stat facts{};
    return fstat(m_Id, &facts) == 0 ? facts.st_size : 0;
}

bool FileHandle::IsStill(const std::string& path) {
    struct stat mine{}, there{};
    return fstat(m_Id, &mine) == 0 && stat(path.c_str(), &there) == 0 && mine.st_dev == there.st_dev &&
           mine.st_ino == there.st_ino;
}

}  // namespace Ashvane::Engine::Files
