/*
 * Builds the local paths and URLs of bundles by adding the platform's folder name to the roots
 * that the engine reports, and refuses names that would collide with the kit's own files. Listing
 * with a pattern goes from `List` through one of the select functions, all inside `Guarded`, which
 * turns an exception into a warning and an empty list. Creating and copying lets exceptions of the
 * file system through to the caller. No state is kept between calls.
 */
#include "kit/assets/files/FilePathTools.h"

#include <fmt/format.h>

#include <algorithm>
#include <exception>
#include <filesystem>

#include "engine/base/Text.h"
#include "engine/files/Files.h"
#include "kit/assets/settings/AssetConfigController.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/settings/ConfigurationController.h"

namespace Halvexkit::Asset {

namespace fs = std::filesystem;
using Engine::Files::Folder;

namespace {

constexpr std::string_view VersionFile = "Version.txt";

// The engine gives paths of files, so this asks for one named "x" and cuts it off: "/data/x"
// leaves "/data", without a slash at the end. Callers add their own.
std::string Root(Folder folder) { return fs::path(Engine::Files::Path(folder, "x")).parent_path().string(); }

// Names that the kit itself uses in the download folder. A bundle with such a name, even as a folder, would prevent the
// kit from writing its documents and other bundles.
bool IsOwnName(const fs::path& name) {
    const auto isUnfinished = [](const fs::path& part) {
        const std::string text = part.string();
        return text.ends_with(FilePathTools::PartialSuffix) || text.ends_with(Engine::Files::ReplacementSuffix);
    };
    // The version document counts only as the first part, the suffixes in any part:
    // "Version.txt/a" and "a.temp/b" are own names, "a/Version.txt" isn't. `name` mustn't be
    // empty, because its first part is read without a check.
    return *name.begin() == VersionFile || std::ranges::any_of(name, isUnfinished);
}

// Gives either the folders or everything else, depending on `directories`. Throws when a folder
// can't be read, so callers choose whether to wrap it in `Guarded`.
FilePathTools::Paths List(const std::string& path, SearchOption option, bool directories) {
    FilePathTools::Paths entries;
    const auto add = [&](const fs::directory_entry& entry) {
        if (entry.is_directory() == directories) entries.push_back(entry.path().string());
    };
    if (option == SearchOption::AllDirectories) {
        for (const fs::directory_entry& entry : fs::recursive_directory_iterator(path)) add(entry);
    } else {
        for (const fs::directory_entry& entry : fs::directory_iterator(path)) add(entry);
    }
    std::ranges::sort(entries);  // the same order on every system
    return entries;
}

// Takes the work as a function so that listing and selecting both run inside the `try`. An error
// halfway loses the entries found before it.
template <class F> FilePathTools::Paths Guarded(std::string_view what, const std::string& path, F list) {
    try {
        return list();
    } catch (const std::exception& error) {
        DebugUtil::LogWarning(fmt::format("{}{}\n{}", what, path, error.what()));
        return {};
    }
}

}  // namespace

std::string FilePathTools::downLoadPath() { return Root(Folder::Persistent) + "/DownLoad/"; }

// Has no slash at the end, unlike `downLoadPath`, so whoever appends a name must add one.
std::string FilePathTools::persistentDataPath_Platform() { return downLoadPath() + std::string(targetName); }

std::string FilePathTools::persistentDataPath_Platform_ForWWWLoad() {
    return "file:///" + persistentDataPath_Platform();
}

std::string FilePathTools::streamingAssetsPath_Platform() {
    return fmt::format("{}/{}", Root(Folder::Streaming), targetName);
}

std::string FilePathTools::AssetBundleLoadPath() {
    return AssetConfigController::BundlesInUse() ? persistentDataPath_Platform_ForWWWLoad() : Root(Folder::Content);
}

std::string FilePathTools::AssetBundleDownloadPath() {
    // Nothing is put between the two parts, so the server's URL has to end with a slash.
    return ConfigurationController::Instance().ResServerURL() + std::string(targetName);
}

std::string FilePathTools::GetBundleLoadPath(std::string_view relativePath) {
    // Resolves dots before the name is judged, so that "a/../Version.txt" is recognized as
    // "Version.txt". This works on the text alone and doesn't touch the disk.
    const fs::path plain = fs::path(relativePath).lexically_normal();
    // A name that ends with a slash has no file name and is refused. "." does count as a file
    // name, hence its own test.
    if (!plain.has_filename() || plain == "." || IsOwnName(plain)) return {};
    // The engine's answer is used only as a verdict on the name. The result is built from the name
    // as it was passed in, not from the normalized one.
    return Engine::Files::Path(Folder::Persistent, relativePath).empty()
               ? std::string()
               : fmt::format("{}/{}", persistentDataPath_Platform(), relativePath);
}

bool FilePathTools::IsFileExists(std::string_view path) {
    std::error_code unknown;
    // With an error code, a missing file or a failed query gives false instead of an exception.
    // Folders give false too.
    return fs::is_regular_file(fmt::format("{}/{}", persistentDataPath_Platform(), path), unknown);
}

std::string FilePathTools::NormalizePath(std::string_view path) {
    std::string normal(path);
    std::ranges::replace(normal, '\\', '/');
    return normal;
}

std::string FilePathTools::GetRelativePath(std::string_view fullPath) {
    return ReplaceFirst(NormalizePath(fullPath), Root(Folder::Content), "Assets");
}

std::string FilePathTools::ReplaceFirst(std::string text, std::string_view oldValue, std::string_view newValue) {
    // An empty `oldValue` is found at 0, which puts `newValue` in front of the text.
    const std::size_t place = text.find(oldValue);
    return place == text.npos ? text : text.replace(place, oldValue.size(), newValue);
}

std::string FilePathTools::GetAssetEditorPath(std::string_view path) { return "Assets/Export/" + std::string(path); }

FilePathTools::Paths FilePathTools::SelectEntries(const Paths& entries, const std::string& selectPattern) {
    const Engine::Pattern pattern(selectPattern);
    Paths selected;
    for (const std::string& entry : entries) {
        const std::string normal = NormalizePath(entry);
        // Drops slashes at the end so that "a/b/" is matched by "b" and not by an empty last part.
        // Without any slash, `rfind` gives `npos`, and adding 1 wraps to 0, which selects the
        // whole name. The entry itself is returned with its final slash.
        const std::string_view bare = std::string_view(normal).substr(0, normal.find_last_not_of('/') + 1);
        if (pattern.Found(bare.substr(bare.rfind('/') + 1))) selected.push_back(normal);
    }
    return selected;
}

FilePathTools::Paths FilePathTools::SelectEntriesEx(const Paths& entries, const std::string& selectFullPattern) {
    const Engine::Pattern pattern(selectFullPattern);
    Paths selected;
    for (const std::string& entry : entries) {
        if (std::string normal = NormalizePath(entry); pattern.Found(normal)) selected.push_back(std::move(normal));
    }
    return selected;
}

FilePathTools::Paths FilePathTools::GetFiles(const std::string& path, const std::string& regexPattern,
                                             SearchOption searchOption) {
    return Guarded("Get files failed from : ", path,
                   [&] { return SelectEntries(List(path, searchOption, false), regexPattern); });
}

FilePathTools::Paths FilePathTools::GetDirectories(const std::string& path, const std::string& regexPattern,
                                                   SearchOption searchOption) {
    return Guarded("Get directories failed from : ", path,
                   [&] { return SelectEntries(List(path, searchOption, true), regexPattern); });
}

FilePathTools::Paths FilePathTools::GetDirectoriesEx(const std::string& path, const std::string& regexPatternPath,
                                                     SearchOption searchOption) {
    return Guarded("Get directories failed from : ", path,
                   [&] { return SelectEntriesEx(List(path, searchOption, true), regexPatternPath); });
}

// Goes depth first: the files of subfolders come before those of the folder itself, each level
// sorted by `List`. It calls `List` without `Guarded`, so an unreadable folder at any depth ends
// the whole call with an exception.
FilePathTools::Paths FilePathTools::GetFiles(const std::string& path) {
    Paths files;
    for (const std::string& folder : List(path, SearchOption::TopDirectoryOnly, true)) {
        std::ranges::move(GetFiles(folder), std::back_inserter(files));
    }
    std::ranges::copy_if(List(path, SearchOption::TopDirectoryOnly, false), std::back_inserter(files),
                         [](const std::string& file) { return fs::path(file).extension() != ".meta"; });
    return files;
}

void FilePathTools::CreateFolder(const std::string& path) { fs::create_directories(path); }

void FilePathTools::CreateFolderByFilePath(const std::string& filePath) {
    // A bare name such as "a.txt" has an empty parent, and there is nothing to create.
    if (const fs::path folder = fs::path(filePath).parent_path(); !folder.empty()) fs::create_directories(folder);
}

void FilePathTools::CreateDirectory(const std::string& filePath) {
    if (!filePath.empty()) CreateFolderByFilePath(filePath);
}

void FilePathTools::CopyFile(const std::string& fromFilePath, const std::string& toFilePath) {
    // `copy_file` doesn't create folders, so the target's folder must exist before it runs.
    CreateDirectory(toFilePath);
    fs::copy_file(fromFilePath, toFilePath, fs::copy_options::overwrite_existing);
}

void FilePathTools::CopyDirectory(const std::string& sourceDirectory, const std::string& targetDirectory) {
    // Merges into an existing target: files of the same name are replaced, others stay. Only the
    // last folder of the target path is created, so its parent must exist.
    fs::copy(sourceDirectory, targetDirectory, fs::copy_options::overwrite_existing | fs::copy_options::recursive);
}

}  // namespace Halvexkit::Asset
