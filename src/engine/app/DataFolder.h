#pragma once

#include <optional>
#include <string>

#include "engine/files/FileHandle.h"
#include "engine/files/ScratchFolder.h"

namespace Ashvane::Engine {

struct Options;

// Where one run of the program keeps the player's files. It must outlive the world, which saves until its end.
//
// A run that saves has its folder for itself. The system ends this claim with the process, also after a crash. Runs
// that save nothing get a copy of the files, and a computer player begins with none, unless a folder is named.
class DataFolder {
public:
    explicit DataFolder(const Options& options);  // throws an Error for the player when another run uses the folder

    const std::string& Path() const { return m_Path; }

private:
    void Claim();

    std::string m_Path;
    std::optional<Files::ScratchFolder> m_Own;
    Files::FileHandle m_Claim;
};

}  // namespace Ashvane::Engine
