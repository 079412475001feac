#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "data/archive/ArchiveData.h"
#include "engine/files/Files.h"

namespace Ashvane {

// The player's progress on the disk: the last save, and the one before it for the day when that can't be read.
class ArchiveFiles {
public:
    ArchiveFiles();  // in the folder for what lasts

    bool Exist() const;
    std::optional<Arhive::ArchiveData> Load() const;  // none when neither can be read

    // What was saved before becomes the backup. A write that fails leaves the file that it was for as it was.
    [[nodiscard]] Engine::Files::Outcome Save(std::string_view archive) const;

    static std::string Encode(const Arhive::ArchiveData& archive);

private:
    std::string m_SaveFilePath, m_SaveFileBackPath;
};

}  // namespace Ashvane
