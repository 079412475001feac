#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>

namespace Ashvane::Engine::Files {

// An open file descriptor. Calls that return int give 0 or errno.
class FileHandle {
public:
    FileHandle() = default;
    FileHandle(const FileHandle&) = delete;
    FileHandle& operator=(const FileHandle&) = delete;
    ~FileHandle() { Close(); }

    // Flags as for open(). Creates missing folders for a new file. A file in the persistent folder is readable for its
    // owner only; devices and pipes are refused there.
    int Open(const std::string& path, int flags);
    void Close();
    // Appends up to `most` bytes; appends nothing at the end of the file.
    int Read(std::string& into, std::size_t most);
    int Write(std::string_view bytes);  // writes all bytes
    int Flush();                        // to the disk
    int Resize(std::int64_t size);
    void Lock();          // exclusive lock; waits for other holders. Does nothing on file systems without locks
    bool TryLock();       // the same without waiting; false when there is another holder
    std::int64_t Size();  // 0 when it is unknown
    bool IsStill(const std::string& path);  // false when the path was removed or names another file now

private:
    int CheckPlayersFile(bool isWritten);  // for files in the persistent folder

    int m_Id = -1;
};

}  // namespace Ashvane::Engine::Files
