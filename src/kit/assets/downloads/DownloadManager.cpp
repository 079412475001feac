#include "kit/assets/downloads/DownloadManager.h"

#include <fmt/format.h>

#include <cmath>
#include <filesystem>

#include "engine/base/Guard.h"
#include "engine/base/PerWorld.h"
#include "engine/data/Enums.h"
#include "engine/loop/BackgroundWork.h"
#include "engine/loop/Time.h"
#include "engine/scene/StartRoutine.h"
#include "kit/assets/files/AssetUtils.h"
#include "kit/assets/files/FilePathTools.h"
#include "kit/protocol/schema/bi.pb.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/services/analytics/BIManager.h"

namespace Halvexkit::Asset {

using Network::API::Protocol::BiEventCommon;
using EventType = Network::API::Protocol::BiEventCommon_CommonGameEventType;

namespace {

void Report(EventType type, const DownloadInfo& info, std::int64_t size = 0) {
    BIManager::Instance().SendCommonGameEvent(type, {info.fileName, std::to_string(size), std::to_string(info.retry)});
}

// Reports a failed request for the size to analytics.
void ReportEnd(const Engine::HttpCall& request, const DownloadInfo& info) {
    switch (request.State()) {
        case Engine::HttpState::Finished:
            if (request.Reply()->Status >= 200 && request.Reply()->Status <= 399) return;
            return Report(BiEventCommon::COMMON_GAME_EVENT_TYPE_HEAD_FILE_FAILURE, info);
        case Engine::HttpState::Aborted:
            return Report(BiEventCommon::COMMON_GAME_EVENT_TYPE_HEAD_FILE_ABORT, info);
        case Engine::HttpState::ConnectTimedOut:
        case Engine::HttpState::TimedOut:
            return Report(BiEventCommon::COMMON_GAME_EVENT_TYPE_HEAD_FILE_TIMEOUT, info);
        default:
            return Report(BiEventCommon::COMMON_GAME_EVENT_TYPE_HEAD_FILE_FAILURE, info);
    }
}

// Creates a missing file. Run it in the background, since the disk may be busy. None when the file can't be written.
std::optional<std::int64_t> SizeOfPartialFile(const std::string& path) {
    if (!Engine::Files::Append(path, {}).Good) return std::nullopt;
    return std::int64_t(std::filesystem::file_size(path));
}

std::optional<std::int64_t> SizeOf(const Engine::HttpReply& reply) {
    const std::vector<std::string> lengths = reply.Header("Content-Length");
    const auto size = lengths.empty() ? std::nullopt : Engine::WholeNumber<std::int64_t>(lengths.front());
    return size >= 0 ? size : std::nullopt;
}

}  // namespace

DownloadManager::Info DownloadManager::DownloadInSeconds(std::string_view filename, const std::string& md5,
                                                         DownloadInfo::Complete onComplete) {
    return Queue(std::make_shared<DownloadInfo>(FilePathTools::NormalizePath(filename), md5, std::move(onComplete)));
}

DownloadManager::Info DownloadManager::DownloadInSeconds(std::string_view directoryName,
                                                         std::string_view fileNameWithMd5, ActivityResType resType,
                                                         DownloadInfo::Complete onComplete) {
    return Queue(std::make_shared<DownloadInfo>(directoryName, FilePathTools::NormalizePath(fileNameWithMd5), resType,
                                                std::move(onComplete)));
}

DownloadManager::Info DownloadManager::DownloadInSeconds(std::string_view directoryName, std::string_view filename,
                                                         const std::string& md5, DownloadInfo::Complete onComplete,
                                                         DownloadInfo::Progress onProgress) {
    return Queue(std::make_shared<DownloadInfo>(directoryName, FilePathTools::NormalizePath(filename), md5,
                                                std::move(onComplete), std::move(onProgress)));
}

DownloadManager::Info DownloadManager::Queue(Info info) { return m_PendingDownloads.emplace_back(std::move(info)); }

void DownloadManager::SetMaxDownloadsCount(int count) {
    m_MaxDownloads = count;
    DebugUtil::Log("Set Max Downloads Count:{0}", count);
}

void DownloadManager::OnFrame() {
    m_Ended.clear();
    const auto isDue = [now = Engine::Time::UnscaledNow()](const Info& info) {
        return info->nextTry <= now || info->isFinished;
    };
    for (int free = m_MaxDownloads - int(m_DownloadingTasks.size()); free > 0; free--) {
        const auto next = std::ranges::find_if(m_PendingDownloads, isDue);
        if (next == m_PendingDownloads.end()) return;
        const Info info = std::move(*next);
        m_PendingDownloads.erase(next);
        StartTask(info);
    }
}

void DownloadManager::StartTask(const Info& info) {
    if (info->isFinished) return FinishAborted(info);
    if (m_DownloadingTasks.contains(info->fileName)) {
        // Another request for this file has started first. One that is waiting for its next attempt must not be
        // dropped.
        if (info->retry < DownloadInfo::MaxRetries) return m_PendingDownloads.push_back(info);
        return DebugUtil::Log("task already in progress :{0}", info->fileName);
    }
    m_DownloadingTasks[info->fileName].Info = info;
    if (info->url.empty() || info->tempPath.empty()) return OnPartialFile(info, std::nullopt);
    using Size = std::optional<std::int64_t>;
    Engine::PerWorld<Engine::BackgroundWork>()
        .Start([path = info->tempPath] { return SizeOfPartialFile(path); })
        .Then(Engine::BindClosure(*this, [this, info](const Engine::Pending<Size>& size) {
            OnPartialFile(info, size.Failed() ? std::nullopt : size.Value());
        }));
}

void DownloadManager::OnPartialFile(const Info& info, std::optional<std::int64_t> size) {
    DownloadingTask* const task = Running(info);
    if (task == nullptr) return;
    if (info->isFinished) return FinishAborted(info);
    if (!size) {
        DebugUtil::LogError("\"{0}\" can't be downloaded from \"{1}\" to \"{2}\"", info->fileName, info->url,
                            info->tempPath);
        info->result = DownloadResult::Failed;
        return FinishDownloadTask(info);
    }
    info->downloadedSize = *size;
    HttpDownload(*task);
}

DownloadManager::DownloadingTask* DownloadManager::Running(const Info& info) {
    const auto found = m_DownloadingTasks.find(info->fileName);
    if (found != m_DownloadingTasks.end() && found->second.Info == info) return &found->second;
    DebugUtil::Log("Cancelled Task :{0}", info->fileName);
    Remove(info);
    return nullptr;
}

void DownloadManager::HttpDownload(DownloadingTask& task) {
    DebugUtil::Log("Start Download:{0}", task.Info->fileName);
    Report(BiEventCommon::COMMON_GAME_EVENT_TYPE_HEAD_FILE_START, *task.Info);
    task.HeadRequest = std::make_unique<Engine::HttpCall>("HEAD", task.Info->url);
    task.HeadRequest->TotalSeconds = 10;
    task.HeadRequest->Send(
        Engine::BindClosure(*this, [this, info = task.Info](Engine::HttpCall& request) { OnHead(info, request); }));
}

void DownloadManager::OnHead(const Info& info, Engine::HttpCall& request) {
    ReportEnd(request, *info);
    DownloadingTask* const task = Running(info);
    if (task == nullptr) return;
    const auto tryAgain = [&](DownloadResult result) {
        info->result = result;
        RetryDownload(info);
    };
    const Engine::HttpReply* const reply = request.Reply();
    if (reply == nullptr) {
        DebugUtil::LogError("Download failed due to network for :{0}", info->fileName);
        return tryAgain(DownloadResult::ServerUnreachable);
    }
    if (reply->Status != 200 && reply->Status != 206) {
        DebugUtil::Log("statecode = {0}.Response is not ok! for: {1}", reply->Status, info->url);
        return tryAgain(DownloadResult::Failed);
    }
    const std::optional<std::int64_t> size = SizeOf(*reply);
    if (!size) {
        DebugUtil::LogError("An error occured during download '{0}' due to {1}", info->fileName,
                            "a reply that doesn't say how long the file is");
        return tryAgain(DownloadResult::Failed);
    }
    info->downloadSize = *size;
    DebugUtil::Log("Will download {0} bytes for  '{1}'", *size, info->fileName);
    Report(BiEventCommon::COMMON_GAME_EVENT_TYPE_HEAD_FILE_SUCCESS, *info, *size);
    task->Downloader = std::make_unique<BreakPointDownloader>(info);
    task->Downloader->StartDownload();
    // Must be last: destroys the request that called this function.
    const auto ended = std::exchange(task->HeadRequest, nullptr);
}

// Waits 0.5, 1 and 2 seconds before the attempts, so that a short loss of the network doesn't fail the download.
void DownloadManager::RetryDownload(Info info) {
    if (info->retry < 1) return FinishDownloadTask(info);
    info->nextTry = Engine::Time::UnscaledNow() + std::ldexp(0.5f, DownloadInfo::MaxRetries - info->retry);
    info->retry--;
    Remove(info);
    m_PendingDownloads.push_back(std::move(info));
}

void DownloadManager::FinishDownloadTask(Info info) {
    info->isFinished = true;
    if (info->result == DownloadResult::Success) m_DownloadedDigests[info->fileName] = info->fileMd5;
    Remove(info);
    Engine::Guard::Run([&] { info->onComplete(*info); });
}

void DownloadManager::FinishAborted(const Info& info) {
    info->result = DownloadResult::ForceAbort;
    FinishDownloadTask(info);
}

void DownloadManager::Remove(const Info& info) {
    const auto found = m_DownloadingTasks.find(info->fileName);
    if (found != m_DownloadingTasks.end() && found->second.Info == info) {
        m_Ended.push_back(std::move(found->second));
        m_DownloadingTasks.erase(found);
    }
    const auto aborted = std::ranges::find(m_Aborted, info, &DownloadingTask::Info);
    if (aborted == m_Aborted.end()) return;
    m_Ended.push_back(std::move(*aborted));
    m_Aborted.erase(aborted);
}

// Aborting

void DownloadManager::AbortDownloadTask(const std::string& fileName) {
    const auto found = m_DownloadingTasks.find(fileName);
    if (found != m_DownloadingTasks.end()) AbortDownloadTask(found->second);
    for (const Info& info : m_PendingDownloads) {
        if (info->fileName == fileName && info->nextTry > 0) info->isFinished = true;
    }
}

void DownloadManager::AbortDownloadTask(DownloadingTask& task) {
    Report(BiEventCommon::COMMON_GAME_EVENT_TYPE_HEAD_FILE_ABORT, *task.Info);
    if (task.HeadRequest != nullptr) task.HeadRequest->Abort();
    if (task.Downloader != nullptr) task.Downloader->CancelDownload(false);
    task.Info->isFinished = true;
    task.Info->retry = 0;
}

void DownloadManager::AbortAllDownloadTask() {
    std::erase_if(m_PendingDownloads, [](const Info& info) { return info->nextTry == 0; });
    for (const Info& info : m_PendingDownloads) info->isFinished = true;
    for (auto& [fileName, task] : std::exchange(m_DownloadingTasks, {})) {
        AbortDownloadTask(task);
        m_Aborted.push_back(std::move(task));
    }
}

void DownloadManager::StopAllDownloadTask() { Engine::StartRoutine(*this, StopDownLoadTask()); }

Engine::Routine DownloadManager::StopDownLoadTask() {
    AbortAllDownloadTask();
    co_yield Engine::Wait::Frame();
}

// Bundles of the app

void DownloadManager::CopyBundleToDownloadFolder(const std::string& sourceFolderName, const std::string& desFolderName,
                                                 const std::vector<std::string>& fileNames,
                                                 Engine::Listener<> onComplete, CopyError onError, bool clearDir) {
    DebugUtil::Log("desFolderName--------->" + desFolderName);
    if (clearDir && std::filesystem::exists(desFolderName)) {
        DebugUtil::Log("desFolderName--------存在->" + desFolderName);
        AssetUtils::Empty(desFolderName);
    }
    if (fileNames.empty()) return onComplete();
    Engine::StartRoutine(*this,
                         Copy(sourceFolderName, desFolderName, fileNames, std::move(onComplete), std::move(onError)));
}

// Copies several files at the same time, since most of the time for a small file is spent flushing it to the disk.
Engine::Routine DownloadManager::Copy(std::string sourceFolderName, std::string desFolderName,
                                      std::vector<std::string> fileNames, Engine::Listener<> onComplete,
                                      CopyError onError) {
    constexpr std::size_t SideBySide = 16;
    const auto sourceOf = [&](std::size_t place) {
        return fmt::format("{}/{}.ab", sourceFolderName, fileNames[place]);
    };
    std::vector<Engine::Pending<Engine::Files::Outcome>> copies;  // in the order of fileNames
    for (std::size_t ended = 0; ended < fileNames.size(); ended++) {
        while (copies.size() < std::min(ended + SideBySide, fileNames.size())) {
            const std::string target = fmt::format("{}/{}.ab", desFolderName, fileNames[copies.size()]);
            copies.push_back(SubCopy(sourceOf(copies.size()), target));
        }
        co_yield Engine::Wait::For(copies[ended]);
        const Engine::Files::Outcome outcome = copies[ended].Failed()
                                                   ? Engine::Files::Outcome{.Good = false, .Text = "it can't be copied"}
                                                   : copies[ended].Value();
        if (outcome.Good) continue;
        DebugUtil::Log(sourceOf(ended) + " copy error:" + outcome.Text);
        Engine::Guard::Run([&] { onError(outcome); });
    }
    onComplete();
}

Engine::Pending<Engine::Files::Outcome> DownloadManager::SubCopy(std::string source, std::string target) {
    DebugUtil::Log("开始拷贝：" + source);
    return Engine::PerWorld<Engine::BackgroundWork>().Start(
        [source = std::move(source), target = std::move(target)] { return Engine::Files::Copy(source, target); });
}

std::string DownloadManager::DownloadedDigest(const std::string& fileName) const {
    const auto found = m_DownloadedDigests.find(fileName);
    return found != m_DownloadedDigests.end() ? found->second : "";
}

DownloadManager::Digests DownloadManager::FiterUpdateFiles(const Digests& srcDict) {
    Digests kept;
    for (const auto& [file, digest] : srcDict) {
        const std::string present = AssetUtils::BuildFileMd5(FilePathTools::GetBundleLoadPath(file));
        if (present.empty() || !AssetUtils::SameDigest(present, digest)) kept[file] = digest;
    }
    return kept;
}

}  // namespace Halvexkit::Asset
