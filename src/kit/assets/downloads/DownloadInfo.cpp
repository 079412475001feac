#include "kit/assets/downloads/DownloadInfo.h"

#include <fmt/format.h>

#include <filesystem>

#include "kit/assets/files/FilePathTools.h"
#include "kit/assets/versions/VersionManager.h"
#include "kit/runtime/DebugUtil.h"

namespace Halvexkit::Asset {

DownloadInfo::DownloadInfo(std::string file, std::string md5, Complete complete)
    : fileName(std::move(file)),
      fileMd5(std::move(md5)),
      url(VersionManager::Instance().GetRemoteAssetBundleUrl(fileName)),
      onComplete(std::move(complete)) {
    SetPaths();
}

DownloadInfo::DownloadInfo(std::string_view directoryName, std::string file, std::string md5, Complete complete,
                           Progress progress)
    : fileName(std::move(file)),
      fileMd5(std::move(md5)),
      url((std::filesystem::path(FilePathTools::AssetBundleDownloadPath()) / directoryName / fileName).string()),
      onComplete(std::move(complete)),
      onProgressChange(std::move(progress)) {
    SetPaths();
}

DownloadInfo::DownloadInfo(std::string_view directoryName, std::string_view fileNameWithMd5, ActivityResType resType,
                           Complete complete)
    : onComplete(std::move(complete)) {
    constexpr std::string_view Suffix = ".ab";
    std::string name(
        fileNameWithMd5.substr(0, fileNameWithMd5.size() - std::min(Suffix.size(), fileNameWithMd5.size())));
    const std::size_t digest = name.rfind('_');
    const std::size_t number = digest != name.npos && digest > 0 ? name.rfind('_', digest - 1) : name.npos;
    if (number != name.npos) {
        fileMd5 = name.substr(digest + 1);
        fileName = FilePathTools::NormalizePath(name.substr(0, number));
        std::ranges::replace(fileName, '_', '/');
        fileName += Suffix;
    }
    const std::string server = FilePathTools::AssetBundleDownloadPath();
    if (resType == ActivityResType::Non) {
        DebugUtil::LogError("DownloadInfo Error:Non");
    } else {
        url = fmt::format("{}/{}/{}/{}", server, resType == ActivityResType::Bundle ? "bundles" : "activities",
                          directoryName, fileNameWithMd5);
    }
    SetPaths();
}

void DownloadInfo::SetPaths() {
    savePath = FilePathTools::GetBundleLoadPath(fileName);
    if (!savePath.empty()) tempPath = savePath + std::string(FilePathTools::PartialSuffix);
}

}  // namespace Halvexkit::Asset
