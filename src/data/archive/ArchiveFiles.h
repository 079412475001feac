#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "data/archive/ArchiveData.h"
#include "engine/files/Files.h"

namespace Ashvane {

// The files of the player's progress: the last save, and the one before it as a backup.
class ArchiveFiles {
public:
    ArchiveFiles();  // uses the platform's folder for persistent data

    bool Exist() const;
    std::optional<Arhive::ArchiveData> Load() const;  // std::nullopt when neither file can be read

    // The previous save becomes the backup. A write that fails leaves its file unchanged.
    [[nodiscard]] Engine::Files::Outcome Save(std::string_view archive) const;

    static std::string Encode(const Arhive::ArchiveData& archive);

private:
    std::string m_SaveFilePath, m_SaveFileBackPath;
};

}  // namespace Ashvane
