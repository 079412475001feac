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
    // std::nullopt when no file holds an archive. A damaged file is renamed, since its data may still be recovered.
    std::optional<Arhive::ArchiveData> Load();
    // `Load` met a file that exists, but can't be read. It stays as it is. When it may hold newer progress than the
    // loaded one, every later `Save` fails.
    bool IsUnreadable() const { return !m_Trouble.empty() || m_IsBackupUnreadable; }

    // The previous save becomes the backup, unless there is one that can't be read. A write that fails leaves its file
    // unchanged.
    [[nodiscard]] Engine::Files::Outcome Save(std::string_view archive) const;

    [[nodiscard]] Engine::Files::Outcome TrySaving() const;  // whether the disk has room for a save; changes nothing

    static std::string Encode(const Arhive::ArchiveData& archive);

private:
    std::optional<Arhive::ArchiveData> LoadFrom(const std::string& path, std::string_view whenDamaged);

    std::string m_SaveFilePath, m_SaveFileBackPath;
    std::string m_Trouble;  // why a file couldn't be read that may hold newer progress
    bool m_IsBackupUnreadable = false;
};

}  // namespace Ashvane
