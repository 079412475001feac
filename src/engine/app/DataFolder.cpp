/*
 * Chooses the folder for the player's files and prepares it. A run that saves claims the real
 * folder; other runs work in a scratch folder, either empty or filled with a copy.
 */
#include "engine/app/DataFolder.h"

#include <fcntl.h>
#include <fmt/format.h>

#include <cstdlib>
#include <filesystem>

#include "engine/app/Program.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"

namespace Ashvane::Engine {

namespace {

// A variable that isn't set looks the same as an empty one.
std::string Variable(const char* name) {
    const char* const value = std::getenv(name);
    return value != nullptr ? value : "";
}

std::string PlatformFolder() {
    const std::string data = Variable("XDG_DATA_HOME");
    const bool isValid = data.starts_with('/');  // the rules of this variable ignore relative folders
    // `/data` gives `/data/ashvane`; without a valid value, a HOME of `/home/p` gives
    // `/home/p/.local/share/ashvane`.
    return (isValid ? data : Variable("HOME") + "/.local/share") + "/ashvane";
}

// Without the folders inside, which hold what can be downloaded again.
void CopyFiles(const std::string& from, const std::string& to) {
    // Errors are ignored, so a source folder that doesn't exist yet leaves the copy empty.
    std::error_code none;
    for (const auto& file : std::filesystem::directory_iterator(from, none)) {
        if (file.is_regular_file(none)) std::filesystem::copy_file(file, to / file.path().filename(), none);
    }
}

}  // namespace

DataFolder::DataFolder(const Options& options)
    : m_Path(options.DataFolder.empty() ? PlatformFolder() : options.DataFolder) {
    const bool beginsAnew = options.CheckContent || (options.PlaysItself && options.DataFolder.empty());
    if (!beginsAnew && !options.SavesNothing) {
        Claim();
        return;
    }
    m_Own.emplace();
    // Must come before the next line, while m_Path still names the source.
    if (!beginsAnew) CopyFiles(m_Path, m_Own->Path());
    m_Path = m_Own->Path();
}

void DataFolder::Claim() {
    std::error_code failure;
    std::filesystem::create_directories(m_Path, failure);
    // Only logged: the game can be played without saving. An exception is kept for a folder that
    // another run has locked.
    if (failure) Log::Write(LogLevel::Error, "Nothing can be saved in " + m_Path + ": " + failure.message());
    if (m_Claim.Open(m_Path, O_RDONLY | O_DIRECTORY) == 0 && !m_Claim.TryLock()) {
        throw Error(fmt::format("Ashvane is already running, with the files in {}", m_Path));
    }
}

}  // namespace Ashvane::Engine
