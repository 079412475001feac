#include "data/archive/ArchiveFiles.h"

#include <fmt/format.h>

#include <filesystem>

#include "data/archive/ArchiveReader.h"
#include "data/archive/ArchiveWriter.h"
#include "data/archive/DescribeArchive.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"

namespace Ashvane {

using namespace Engine;

namespace {

// An empty file counts as damaged: a crash can leave one behind, and an archive is never empty.
std::optional<Arhive::ArchiveData> Decode(const std::optional<std::string>& bytes) {
    if (!bytes || bytes->empty()) return {};
    try {
        Arhive::ArchiveData archive;
        Arhive::ArchiveReader(*bytes).Unmarshal(archive);
        return archive;
    } catch (const Error&) {
        return {};
    }
}

bool Exists(const std::string& path) {
    std::error_code none;  // a folder that can't be entered counts as empty
    return std::filesystem::exists(path, none);
}

bool IsFile(const std::string& path) {
    std::error_code none;
    return std::filesystem::is_regular_file(path, none);
}

// Renames a file that couldn't be read, to a new name that no later file replaces: its data may still be recovered.
void SetAside(const std::string& path) {
    std::error_code failure;
    if (!IsFile(path) || Files::Read(path) == "") return;
    std::string aside = path + ".unread";
    for (int number = 2; Exists(aside); number++) aside = fmt::format("{}.unread{}", path, number);
    std::filesystem::rename(path, aside, failure);
    Log::Write(LogLevel::Warning, failure ? fmt::format("{}: {}", path, failure.message())
                                          : fmt::format("{} couldn't be read; it is kept as {}", path, aside));
}

}  // namespace

ArchiveFiles::ArchiveFiles()
    : m_SaveFilePath(Files::Path(Files::Folder::Persistent, "archive.dat")),
      m_SaveFileBackPath(Files::Path(Files::Folder::Persistent, "archiveBack.dat")) {}

bool ArchiveFiles::Exist() const { return Exists(m_SaveFilePath) || Exists(m_SaveFileBackPath); }

std::optional<Arhive::ArchiveData> ArchiveFiles::Load() const {
    if (Exists(m_SaveFilePath)) {
        if (auto archive = Decode(Files::Read(m_SaveFilePath))) return archive;
        Log::Write(LogLevel::Warning, "存档损坏，开始读取备用存档");
        SetAside(m_SaveFilePath);
    }
    if (Exists(m_SaveFileBackPath)) {
        if (auto archive = Decode(Files::Read(m_SaveFileBackPath))) {
            const Files::Outcome copied = Files::Copy(m_SaveFileBackPath, m_SaveFilePath);
            if (!copied.Good) Log::Write(LogLevel::Error, copied.Text);
            return archive;
        }
        Log::Write(LogLevel::Warning, "备用存档也损坏，惨！！！");
        SetAside(m_SaveFileBackPath);
    }
    return {};
}

Files::Outcome ArchiveFiles::Save(std::string_view archive) const {
    Files::Outcome kept;
    // Reading a folder of that name would log an error with each save. The write fails, too, and is reported once.
    const auto before = IsFile(m_SaveFilePath) ? Files::Read(m_SaveFilePath) : std::nullopt;
    if (Decode(before)) {
        kept = Files::Write(m_SaveFileBackPath, *before);
    } else {
        SetAside(m_SaveFilePath);  // the damaged file must not become the backup
    }
    const Files::Outcome saved = Files::Write(m_SaveFilePath, archive);
    return saved.Good ? kept : saved;
}

std::string ArchiveFiles::Encode(const Arhive::ArchiveData& archive) {
    Arhive::ArchiveWriter writer;
    writer.Marshal(archive);
    return writer.Take();
}

}  // namespace Ashvane
