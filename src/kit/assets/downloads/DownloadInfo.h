#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "engine/base/Listener.h"
#include "kit/assets/Fwd.h"

namespace Halvexkit::Asset {

enum class DownloadResult { Unknown = -1, Success, Failed, TimeOut, ServerUnreachable, Md5Error, ForceAbort };
enum class ActivityResType { Non = -1, Activity, Bundle };  // the kind of file that a name with a digest stands for

// A requested file and its progress. Each attempt continues the partial file of the previous one.
struct DownloadInfo {
    using Complete = Engine::Listener<const DownloadInfo&>;
    using Progress = Engine::Listener<std::int64_t, std::int64_t>;  // bytes downloaded, and in total

    static constexpr int MaxRetries = 3;

    std::string fileName, fileMd5;   // fileName: relative to the download folder; fileMd5: in lower case
    std::string url;                 // "" when no server has the file
    std::string savePath, tempPath;  // "" when the name isn't allowed in the download folder
    float timeout = 20;              // seconds for each attempt
    std::int64_t downloadSize = 0, downloadedSize = 0;
    Complete onComplete;  // called once, at the end
    Progress onProgressChange;
    int retry = MaxRetries;  // attempts left after this one
    // Earliest time of the next attempt, on the clock of Time::UnscaledNow; 0 until an attempt has failed.
    float nextTry = 0;
    float currProgress = 0;  // from 0 to 1
    bool isFinished = false;
    DownloadResult result = DownloadResult::Unknown;  // result of the last attempt

    // A bundle of the server's version document.
    DownloadInfo(std::string file, std::string md5, Complete complete);
    // A file in a folder on the server.
    DownloadInfo(std::string_view directoryName, std::string file, std::string md5, Complete complete,
                 Progress progress);
    // "shop_icons_12_abc.ab" is the file shop/icons.ab with the digest abc.
    DownloadInfo(std::string_view directoryName, std::string_view fileNameWithMd5, ActivityResType resType,
                 Complete complete);

    void OnProgressChange() const { onProgressChange(downloadedSize, downloadSize); }

private:
    void SetPaths();
};

}  // namespace Halvexkit::Asset
