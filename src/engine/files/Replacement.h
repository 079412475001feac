#pragma once

#include <string>
#include <string_view>

#include "engine/files/FileHandle.h"

namespace Ashvane::Engine::Files {

// Flushes the folder of the file, so that a new or renamed entry survives a power failure. Returns 0 or errno.
int FlushFolder(const std::string& file);

// Writes the new content of a file beside it, and renames it over the old file once it is complete and flushed.
class Replacement {
public:
    explicit Replacement(std::string path);
    ~Replacement();  // without Finish or Place the old file stays unchanged

    int Write(std::string_view bytes);  // returns 0 or errno, here and below
    int Finish();                       // does the three steps below

    int Flush();              // flushes the new file to the disk
    int Place();              // renames the new file over the old one
    int FlushFolder() const;  // flushes the rename to the disk

private:
    int Open();

    std::string m_Path, m_Beside;
    FileHandle m_File;
    int m_Error = 0;  // errno of the first failure; later calls do nothing
    bool m_Finished = false;
};

}  // namespace Ashvane::Engine::Files
