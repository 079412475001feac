#pragma once

#include <deque>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/OrderedMap.h"
#include "engine/files/Files.h"
#include "engine/loop/Routine.h"
#include "engine/net/HttpCall.h"
#include "kit/assets/downloads/BreakPointDownloader.h"
#include "kit/assets/downloads/DownloadInfo.h"
#include "kit/runtime/Manager.h"

namespace Halvexkit::Asset {

// The queue of downloads. A limited number run at the same time. Each is tried up to four times, with growing pauses,
// and calls its listener once at the end. Files are only written below the download folder. Call
// `VersionManager::RefreshRemoteToLocal` afterwards.
class DownloadManager : public Manager<DownloadManager> {
public:
    using Info = std::shared_ptr<DownloadInfo>;
    using CopyError = Engine::Listener<const Engine::Files::Outcome&>;
    using Digests = Engine::OrderedMap<std::string, std::string>;  // by file name

    // Downloads start in the next frame. A request for a file that is already being downloaded is dropped without
    // calling its listener.
    Info DownloadInSeconds(std::string_view filename, const std::string& md5, DownloadInfo::Complete onComplete);
    Info DownloadInSeconds(std::string_view directoryName, std::string_view fileNameWithMd5, ActivityResType resType,
                           DownloadInfo::Complete onComplete);
    Info DownloadInSeconds(std::string_view directoryName, std::string_view filename, const std::string& md5,
                           DownloadInfo::Complete onComplete, DownloadInfo::Progress onProgress);
    void SetMaxDownloadsCount(int count);

    void AbortDownloadTask(const std::string& fileName);  // the listener is called later
    void AbortAllDownloadTask();                          // calls only the listeners of downloads that had started
    void StopAllDownloadTask();

    // Copies the bundles that ship with the app. `onComplete` is called after the last one, even if some failed.
    void CopyBundleToDownloadFolder(const std::string& sourceFolderName, const std::string& desFolderName,
                                    const std::vector<std::string>& fileNames, Engine::Listener<> onComplete,
                                    CopyError onError, bool clearDir);

    // Digest of the last download of this file since the app's start; "" when there was none.
    std::string DownloadedDigest(const std::string& fileName) const;
    // Returns the entries whose file is missing or has another digest. Reads all files before it returns, which may
    // take long.
    static Digests FiterUpdateFiles(const Digests& srcDict);

    // Called at the end of an attempt. Takes `info` by value, since these calls remove the task that holds it.
    void RetryDownload(Info info);
    void FinishDownloadTask(Info info);

protected:
    void OnFrame() override;

private:
    struct DownloadingTask {
        DownloadManager::Info Info;
        std::unique_ptr<Engine::HttpCall> HeadRequest;  // request for the size of the file
        std::unique_ptr<BreakPointDownloader> Downloader;
    };

    Info Queue(Info info);
    void StartTask(const Info& info);
    void OnPartialFile(const Info& info, std::optional<std::int64_t> size);
    DownloadingTask* Running(const Info& info);  // nullptr when the download was aborted
    void HttpDownload(DownloadingTask& task);
    void OnHead(const Info& info, Engine::HttpCall& request);
    void AbortDownloadTask(DownloadingTask& task);
    Engine::Routine StopDownLoadTask();
    void FinishAborted(const Info& info);
    void Remove(const Info& info);
    Engine::Routine Copy(std::string sourceFolderName, std::string desFolderName, std::vector<std::string> fileNames,
                         Engine::Listener<> onComplete, CopyError onError);
    static Engine::Pending<Engine::Files::Outcome> SubCopy(std::string source, std::string target);

    int m_MaxDownloads = 4;
    std::deque<Info> m_PendingDownloads;
    std::map<std::string, DownloadingTask> m_DownloadingTasks;  // by file name
    std::map<std::string, std::string> m_DownloadedDigests;     // by file name
    std::vector<DownloadingTask> m_Aborted;  // aborted downloads whose requests haven't reported their end yet
    // Ended downloads, destroyed in the next frame because their code may still be running.
    std::vector<DownloadingTask> m_Ended;
};

}  // namespace Halvexkit::Asset
