#include "engine/files/Replacement.h"

#include <fcntl.h>

#include <cerrno>
#include <cstdio>
#include <filesystem>
#include <utility>

#include "engine/files/Files.h"

namespace Ashvane::Engine::Files {

Replacement::Replacement(std::string path)
    : m_Path(std::move(path)), m_Beside(m_Path + std::string(ReplacementSuffix)) {
    m_Error = Open();
}

Replacement::~Replacement() {
    if (!m_Finished && m_File.IsStill(m_Beside)) std::remove(m_Beside.c_str());
}

// The temporary file always has the same name, so interrupted writes don't pile up. A second writer of the same file
// waits for the lock. By then the first one has renamed the temporary file, so the second opens a new one.
//
// A link or a pipe with this name isn't the game's, and is removed. Writing through a link would overwrite another
// file.
int Replacement::Open() {
    while (true) {
        const int error = m_File.Open(m_Beside, O_WRONLY | O_CREAT | O_NOFOLLOW);
        if ((error == ELOOP || error == ENXIO) && std::remove(m_Beside.c_str()) == 0) continue;
        if (error != 0) return error;
        m_File.Lock();
        if (m_File.IsStill(m_Beside)) return m_File.Size() > 0 ? m_File.Resize(0) : 0;
    }
}

int Replacement::Write(std::string_view bytes) {
    if (m_Error == 0) m_Error = m_File.Write(bytes);
    return m_Error;
}

int Replacement::Finish() {
    Flush();
    return Place() == 0 ? FlushFolder() : m_Error;
}

int Replacement::Flush() {
    if (m_Error == 0) m_Error = m_File.Flush();
    return m_Error;
}

int Replacement::Place() {
    if (m_Error == 0 && std::rename(m_Beside.c_str(), m_Path.c_str()) != 0) m_Error = errno;
    m_Finished = m_Error == 0;
    return m_Error;
}

int Replacement::FlushFolder() const { return Files::FlushFolder(m_Path); }

int FlushFolder(const std::string& file) {
    const std::string folder = std::filesystem::path(file).parent_path().string();
    FileHandle handle;
    if (const int error = handle.Open(folder.empty() ? "." : folder, O_RDONLY | O_DIRECTORY)) return error;
    const int error = handle.Flush();
    return error == EINVAL ? 0 : error;  // some file systems can't flush folders and don't need it
}

}  // namespace Ashvane::Engine::Files
