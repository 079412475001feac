#pragma once

#include <string>
#include <string_view>

#include "engine/files/FileHandle.h"

namespace Ashvane::Engine::Files {

// The disk knows which files stand beside this one. 0 or the system's error number.
int FlushFolder(const std::string& file);

// The new content of a file: written beside it, and put in its place when it is complete and on the disk.
class Replacement {
public:
    explicit Replacement(std::string path);
    ~Replacement();  // unfinished, it leaves the old file as it was

    int Write(std::string_view bytes);  // 0 or the system's error number, here and below
    int Finish();                       // the three steps below

    int Flush();              // what is written is on the disk
    int Place();              // the new file takes the old one's place
    int FlushFolder() const;  // so does it on the disk

private:
    int Open();

    std::string m_Path, m_Beside;
    FileHandle m_File;
    int m_Error = 0;  // the first one; nothing is done after it
    bool m_Finished = false;
};

}  // namespace Ashvane::Engine::Files
