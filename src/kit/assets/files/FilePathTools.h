#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "kit/assets/Fwd.h"

namespace Halvexkit::Asset {

enum class SearchOption { TopDirectoryOnly, AllDirectories };

// Paths of downloaded files on this device and on the server, and functions to list and copy folders. Names may come
// from downloaded documents: the path of a name that isn't allowed below the download folder is "".
class FilePathTools {
public:
    static constexpr std::string_view targetName = "android";
    static constexpr std::string_view PartialSuffix = ".temp";  // suffix of partial files

    static std::string downLoadPath();                            // with a slash at the end
    static std::string persistentDataPath_Platform();             // the download folder
    static std::string persistentDataPath_Platform_ForWWWLoad();  // as a URL
    static std::string streamingAssetsPath_Platform();            // folder of the bundles that ship with the app
    static std::string streamingAssetsPath_Platform_ForWWWLoad() { return streamingAssetsPath_Platform(); }

    static std::string AssetBundleLoadPath();      // the folder from which bundles are loaded, if bundles are in use
    static std::string AssetBundleDownloadPath();  // URL of this platform's folder on the server
    static std::string GetBundleLoadPath(std::string_view relativePath);
    static bool IsFileExists(std::string_view path);  // in the download folder

    static std::string NormalizePath(std::string_view path);  // with slashes instead of backslashes
    static std::string GetRelativePath(std::string_view fullPath);
    static std::string ReplaceFirst(std::string text, std::string_view oldValue, std::string_view newValue);
    static std::string GetAssetEditorPath(std::string_view path);

    // Patterns are regular expressions that ignore case and match anywhere: in the whole path for functions with `Ex`,
    // in its last part for the others. A folder that can't be listed gives an empty list and a warning.
    using Paths = std::vector<std::string>;
    static Paths SelectEntries(const Paths& entries, const std::string& selectPattern);
    static Paths SelectEntriesEx(const Paths& entries, const std::string& selectFullPattern);
    static Paths GetFiles(const std::string& path, const std::string& regexPattern, SearchOption searchOption);
    static Paths GetDirectories(const std::string& path, const std::string& regexPattern, SearchOption searchOption);
    static Paths GetDirectoriesEx(const std::string& path, const std::string& regexPatternPath,
                                  SearchOption searchOption);
    static Paths GetFiles(const std::string& path);  // all files at any depth, except ".meta" files; throws on an error

    // These throw on an error.
    static void CreateFolder(const std::string& path);
    static void CreateFolderByFilePath(const std::string& filePath);  // the folder that will hold the file
    static void CreateDirectory(const std::string& filePath);         // the same, but does nothing for an empty path
    static void CopyFile(const std::string& fromFilePath, const std::string& toFilePath);
    static void CopyDirectory(const std::string& sourceDirectory, const std::string& targetDirectory);
};

}  // namespace Halvexkit::Asset
