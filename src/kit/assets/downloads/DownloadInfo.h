#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "engine/base/Listener.h"
#include "kit/assets/Fwd.h"

namespace Halvexkit::Asset {

enum class DownloadResult { Unknown = -1, Success, Failed, TimeOut, ServerUnreachable, Md5Error, ForceAbort };
enum class ActivityResType { Non = -1, Activity, Bundle };  // what a name that carries its digest belongs to

// One file that somebody wants, and how far it is. It goes on where an earlier attempt has stopped.
struct DownloadInfo {
    using Complete = Engine::Listener<const DownloadInfo&>;
    using Progress = Engine::Listener<std::int64_t, std::int64_t>;  // bytes that are here, and all

    static constexpr int MaxRetries = 3;

    std::string fileName, fileMd5;   // below the download folder; in lower case
    std::string url;                 // empty: nobody has it
    std::string savePath, tempPath;  // empty: this is no name for a file there
    float timeout = 20;              // seconds for one attempt; the next one goes on from there
    std::int64_t downloadSize = 0, downloadedSize = 0;
    Complete onComplete;  // once
    Progress onProgressChange;
    int retry = MaxRetries;  // attempts left after this one
    float nextTry = 0;       // real time since the start; 0 until an attempt has failed
    float currProgress = 0;  // 0 to 1
    bool isFinished = false;
    DownloadResult result = DownloadResult::Unknown;  // of the last attempt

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
