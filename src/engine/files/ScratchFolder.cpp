#include "engine/files/ScratchFolder.h"

#include <stdlib.h>

#include <filesystem>

#include "engine/base/Error.h"

namespace Ashvane::Engine::Files {

// In memory where the system has such a folder, since nothing in it is worth waiting for the disk.
ScratchFolder::ScratchFolder() {
    std::error_code none;
    for (const std::filesystem::path& below :
         {std::filesystem::path("/dev/shm"), std::filesystem::temp_directory_path(none)}) {
        m_Path = (below / "ashvane-XXXXXX").string();
        if (mkdtemp(m_Path.data()) != nullptr) return;
    }
    throw Error("No folder can be made like " + m_Path);
}

ScratchFolder::~ScratchFolder() {
    std::error_code none;
    std::filesystem::remove_all(m_Path, none);
}

}  // namespace Ashvane::Engine::Files
