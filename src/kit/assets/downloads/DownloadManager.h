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

// The queue of downloads. Some run at a time; each is tried up to four times, after longer and longer pauses, and its
// caller hears of the end once. The queue writes files below the download folder only. What was downloaded is the
// version manager's to note.
class DownloadManager : public Manager<DownloadManager> {
public:
    using Info = std::shared_ptr<DownloadInfo>;
    using CopyError = Engine::Listener<const Engine::Files::Outcome&>;
    using Digests = Engine::OrderedMap<std::string, std::string>;  // by file

    // These start in the next frame. One whose file is being downloaded already is dropped without an answer.
    Info DownloadInSeconds(std::string_view filename, const std::string& md5, DownloadInfo::Complete onComplete);
    Info DownloadInSeconds(std::string_view directoryName, std::string_view fileNameWithMd5, ActivityResType resType,
                           DownloadInfo::Complete onComplete);
    Info DownloadInSeconds(std::string_view directoryName, std::string_view filename, const std::string& md5,
                           DownloadInfo::Complete onComplete, DownloadInfo::Progress onProgress);
    void SetMaxDownloadsCount(int count);

    void AbortDownloadTask(const std::string& fileName);  // its caller hears of it later
    void AbortAllDownloadTask();                          // only callers whose file was already on its way hear of it
    void StopAllDownloadTask();

    // The bundles that come with the app. `onComplete` comes after the last one, whatever failed.
    void CopyBundleToDownloadFolder(const std::string& sourceFolderName, const std::string& desFolderName,
                                    const std::vector<std::string>& fileNames, Engine::Listener<> onComplete,
                                    CopyError onError, bool clearDir);

    // Of the file that was downloaded last under this name; empty when none was since the app's start.
    std::string DownloadedDigest(const std::string& fileName) const;
    // Those whose file is missing here, or another one. Reads all of them before it returns.
    static Digests FiterUpdateFiles(const Digests& srcDict);

    // How an attempt ends. By value: the task that holds it ends in here.
    void RetryDownload(Info info);
    void FinishDownloadTask(Info info);

protected:
    void OnFrame() override;

private:
    struct DownloadingTask {
        DownloadManager::Info Info;
        std::unique_ptr<Engine::HttpCall> HeadRequest;  // asks for the size
        std::unique_ptr<BreakPointDownloader> Downloader;
    };

    Info Queue(Info info);
    void StartTask(const Info& info);
    void OnPartialFile(const Info& info, std::optional<std::int64_t> size);
    DownloadingTask* Running(const Info& info);  // none when all were aborted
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
    std::map<std::string, DownloadingTask> m_DownloadingTasks;  // by file
    std::map<std::string, std::string> m_DownloadedDigests;     // by file
    std::vector<DownloadingTask> m_Aborted;                     // whose requests haven't told their end yet
    std::vector<DownloadingTask> m_Ended;                       // let go in the next frame: they may be at work
};

}  // namespace Halvexkit::Asset
