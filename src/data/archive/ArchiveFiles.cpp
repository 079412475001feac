/*
 * Keeps the player's progress in two files, so that a damaged or failed write of one leaves the
 * other to fall back on. `Load` prefers the main file and turns to the backup when that gives no
 * archive; `Save` copies the old main content to the backup before it writes the new one. They
 * share `m_Trouble`: `Load` sets it, and `Save` refuses to write while it is set, so `Load` should
 * run before the first `Save`.
 */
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

// Renames a damaged file to a new name, which no later file replaces.
void SetAside(const std::string& path, std::string_view bytes) {
    // An empty file has no data to recover, so it stays in place and may be overwritten.
    if (bytes.empty()) return;
    std::error_code failure;
    std::string aside = path + ".unread";
    // If `archive.dat.unread` is taken, `archive.dat.unread2` is tried, then
    // `archive.dat.unread3`, and so on.
    for (int number = 2; Files::MayExist(aside); number++) aside = fmt::format("{}.unread{}", path, number);
    std::filesystem::rename(path, aside, failure);
    Log::Write(LogLevel::Warning, failure ? fmt::format("{}: {}", path, failure.message())
                                          : fmt::format("{} is damaged; it is kept as {}", path, aside));
}

}  // namespace

ArchiveFiles::ArchiveFiles()
    : m_SaveFilePath(Files::Path(Files::Folder::Persistent, "archive.dat")),
      m_SaveFileBackPath(Files::Path(Files::Folder::Persistent, "archiveBack.dat")) {}

bool ArchiveFiles::Exist() const { return Files::MayExist(m_SaveFilePath) || Files::MayExist(m_SaveFileBackPath); }

std::optional<Arhive::ArchiveData> ArchiveFiles::Load() {
    if (auto archive = LoadFrom(m_SaveFilePath, "存档损坏，开始读取备用存档")) {
        // The main archive is good, so an unreadable backup only raises this flag. `m_Trouble`
        // stays empty, and `Save` goes on working without touching the backup.
        m_IsBackupUnreadable = !Files::TryRead(m_SaveFileBackPath).Trouble.empty();
        return archive;
    }
    auto archive = LoadFrom(m_SaveFileBackPath, "备用存档也损坏，惨！！！");
    // With trouble recorded, the main file may be intact and newer than the backup, so it must not
    // be replaced. Otherwise it was absent or damaged, and the copy restores it.
    if (archive && m_Trouble.empty()) {
        const Files::Outcome copied = Files::Copy(m_SaveFileBackPath, m_SaveFilePath);
        if (!copied.Good) Log::Write(LogLevel::Error, copied.Text);
    }
    return archive;
}

std::optional<Arhive::ArchiveData> ArchiveFiles::LoadFrom(const std::string& path, std::string_view whenDamaged) {
    const Files::ReadOutcome stored = Files::TryRead(path);
    if (!stored.Trouble.empty()) {
        Log::Write(LogLevel::Error, stored.Trouble);
        m_Trouble = stored.Trouble;
    }
    auto archive = Decode(stored.Bytes);
    // Bytes without an archive mean damage. A file that gave no bytes leaves nothing to set aside.
    if (stored.Bytes && !archive) {
        Log::Write(LogLevel::Warning, whenDamaged);
        SetAside(path, *stored.Bytes);
    }
    return archive;
}

Files::Outcome ArchiveFiles::Save(std::string_view archive) const {
    if (!m_Trouble.empty()) return {.Good = false, .Text = m_Trouble};
    const Files::ReadOutcome before = Files::TryRead(m_SaveFilePath);
    if (!before.Trouble.empty()) return {.Good = false, .Text = before.Trouble};
    Files::Outcome kept;
    // Decoding serves only as a check: the raw bytes are copied, and only if they still form an
    // archive.
    if (Decode(before.Bytes)) {
        const bool isReadable = Files::TryRead(m_SaveFileBackPath).Trouble.empty();
        if (isReadable) kept = Files::Write(m_SaveFileBackPath, *before.Bytes);
    } else if (before.Bytes) {
        SetAside(m_SaveFilePath, *before.Bytes);  // it must not become the backup
    }
    // If this write fails, the backup already holds the previous save. If only the backup failed,
    // its outcome is returned although the new save was written.
    const Files::Outcome saved = Files::Write(m_SaveFilePath, archive);
    return saved.Good ? kept : saved;
}

Files::Outcome ArchiveFiles::TrySaving() const {
    constexpr std::size_t Size = 1 << 16;  // bytes; more than a save needs
    return Files::TryWrite(m_SaveFilePath, Size);
}

std::string ArchiveFiles::Encode(const Arhive::ArchiveData& archive) {
    Arhive::ArchiveWriter writer;
    writer.Marshal(archive);
    return writer.Take();
}

}  // namespace Ashvane
