#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "kit/assets/Fwd.h"

namespace Halvexkit::Asset {

enum class SearchOption { TopDirectoryOnly, AllDirectories };

// Where downloaded files lie, on this device and on their server, and how folders are listed and copied. Names come
// from downloaded documents, too: one that isn't a bundle's below the download folder has no path, "".
class FilePathTools {
public:
    static constexpr std::string_view targetName = "android";
    static constexpr std::string_view PartialSuffix = ".temp";  // of files that aren't complete

    static std::string downLoadPath();                            // with a slash at the end
    static std::string persistentDataPath_Platform();             // the download folder
    static std::string persistentDataPath_Platform_ForWWWLoad();  // as a URL
    static std::string streamingAssetsPath_Platform();            // of the bundles that come with the app
    static std::string streamingAssetsPath_Platform_ForWWWLoad() { return streamingAssetsPath_Platform(); }

    static std::string AssetBundleLoadPath();      // from which bundles are loaded, if they are in use
    static std::string AssetBundleDownloadPath();  // URL of this platform's folder on the server
    static std::string GetBundleLoadPath(std::string_view relativePath);
    static bool IsFileExists(std::string_view path);  // in the download folder

    static std::string NormalizePath(std::string_view path);  // with slashes only
    static std::string GetRelativePath(std::string_view fullPath);
    static std::string ReplaceFirst(std::string text, std::string_view oldValue, std::string_view newValue);
    static std::string GetAssetEditorPath(std::string_view path);

    // Expressions that ignore case and match anywhere; those of `Ex` see the whole path, the others its last part. A
    // folder that can't be listed gives none, and a warning.
    using Paths = std::vector<std::string>;
    static Paths SelectEntries(const Paths& entries, const std::string& selectPattern);
    static Paths SelectEntriesEx(const Paths& entries, const std::string& selectFullPattern);
    static Paths GetFiles(const std::string& path, const std::string& regexPattern, SearchOption searchOption);
    static Paths GetDirectories(const std::string& path, const std::string& regexPattern, SearchOption searchOption);
    static Paths GetDirectoriesEx(const std::string& path, const std::string& regexPatternPath,
                                  SearchOption searchOption);
    static Paths GetFiles(const std::string& path);  // at all depths but for those that end in ".meta"; throws

    // These throw when the disk refuses.
    static void CreateFolder(const std::string& path);
    static void CreateFolderByFilePath(const std::string& filePath);  // the folder that will hold the file
    static void CreateDirectory(const std::string& filePath);         // the same, and nothing for an empty path
    static void CopyFile(const std::string& fromFilePath, const std::string& toFilePath);
    static void CopyDirectory(const std::string& sourceDirectory, const std::string& targetDirectory);
};

}  // namespace Halvexkit::Asset
