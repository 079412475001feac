#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>

namespace Ashvane::Engine::Files {

// An open file of the system. Its calls return 0 or the system's error number.
class FileHandle {
public:
    FileHandle() = default;
    FileHandle(const FileHandle&) = delete;
    FileHandle& operator=(const FileHandle&) = delete;
    ~FileHandle() { Close(); }

    int Open(const std::string& path, int flags);  // as open() takes them; a new file brings its folders along
    void Close();
    int Read(std::string& into, std::size_t most);  // appends; nothing at the end of the file
    int Write(std::string_view bytes);              // all of them
    int Flush();                                    // to the disk
    int Resize(std::int64_t size);
    void Lock();          // waits for everybody else who locks the same file, where the disk knows locks
    std::int64_t Size();  // 0 when it can't be told
    bool IsStill(const std::string& path);  // whether the path leads to this file, not to a later one

private:
    int m_Id = -1;
};

}  // namespace Ashvane::Engine::Files
