#include "data/archive/ArchiveFiles.h"

#include <filesystem>

#include "data/archive/ArchiveReader.h"
#include "data/archive/ArchiveWriter.h"
#include "data/archive/DescribeArchive.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"

namespace Ashvane {

using namespace Engine;

namespace {

// An empty file is what a crash leaves behind; an archive is never empty.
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

}  // namespace

ArchiveFiles::ArchiveFiles()
    : m_SaveFilePath(Files::Path(Files::Folder::Persistent, "archive.dat")),
      m_SaveFileBackPath(Files::Path(Files::Folder::Persistent, "archiveBack.dat")) {}

bool ArchiveFiles::Exist() const {
    return std::filesystem::exists(m_SaveFilePath) || std::filesystem::exists(m_SaveFileBackPath);
}

std::optional<Arhive::ArchiveData> ArchiveFiles::Load() const {
    if (std::filesystem::exists(m_SaveFilePath)) {
        if (auto archive = Decode(Files::Read(m_SaveFilePath))) return archive;
        Log::Write(LogLevel::Warning, "存档损坏，开始读取备用存档");
    }
    if (std::filesystem::exists(m_SaveFileBackPath)) {
        if (auto archive = Decode(Files::Read(m_SaveFileBackPath))) {
            const Files::Outcome copied = Files::Copy(m_SaveFileBackPath, m_SaveFilePath);
            if (!copied.Good) Log::Write(LogLevel::Error, copied.Text);
            return archive;
        }
        Log::Write(LogLevel::Warning, "备用存档也损坏，惨！！！");
    }
    return {};
}

Files::Outcome ArchiveFiles::Save(std::string_view archive) const {
    Files::Outcome kept;
    const std::optional<std::string> before = Files::Read(m_SaveFilePath);
    if (Decode(before)) kept = Files::Write(m_SaveFileBackPath, *before);  // a damaged file never replaces the backup
    const Files::Outcome saved = Files::Write(m_SaveFilePath, archive);
    return saved.Good ? kept : saved;
}

std::string ArchiveFiles::Encode(const Arhive::ArchiveData& archive) {
    Arhive::ArchiveWriter writer;
    writer.Marshal(archive);
    return writer.Take();
}

}  // namespace Ashvane
