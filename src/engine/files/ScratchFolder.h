#pragma once

#include <string>

namespace Ashvane::Engine::Files {

// A new folder for temporary files, for its owner only. It is deleted at the end with its content; after a crash the
// system does that.
class ScratchFolder {
public:
    ScratchFolder();  // throws when it can't be made
    ~ScratchFolder();
    ScratchFolder(const ScratchFolder&) = delete;
    ScratchFolder& operator=(const ScratchFolder&) = delete;

    const std::string& Path() const { return m_Path; }

private:
    std::string m_Path;
};

}  // namespace Ashvane::Engine::Files
