#include "engine/files/ScratchFolder.h"

#include <stdlib.h>

#include <filesystem>

#include "engine/base/Error.h"

namespace Ashvane::Engine::Files {

ScratchFolder::ScratchFolder() : m_Path((std::filesystem::temp_directory_path() / "ashvane-XXXXXX").string()) {
    if (mkdtemp(m_Path.data()) == nullptr) throw Error("No folder can be made like " + m_Path);
}

ScratchFolder::~ScratchFolder() {
    std::error_code none;
    std::filesystem::remove_all(m_Path, none);
}

}  // namespace Ashvane::Engine::Files
