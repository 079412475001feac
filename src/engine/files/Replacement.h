#pragma once

#include <string>
#include <string_view>

#include "engine/files/FileHandle.h"

namespace Ashvane::Engine::Files {

// The new content of a file: written beside it, and put in its place when it is complete and on the disk.
class Replacement {
public:
    explicit Replacement(std::string path);
    ~Replacement();  // unfinished, it leaves the old file as it was

    int Write(std::string_view bytes);  // 0 or the system's error number, here and below
    int Finish();

private:
    int Open();
    int FlushFolder() const;

    std::string m_Path, m_Beside;
    FileHandle m_File;
    int m_Error = 0;  // the first one; nothing is done after it
    bool m_Finished = false;
};

}  // namespace Ashvane::Engine::Files
