#include "kit/assets/downloads/BreakPointDownloader.h"

#include <filesystem>

#include "engine/base/PerWorld.h"
#include "engine/files/Files.h"
#include "engine/loop/BackgroundWork.h"
#include "kit/assets/downloads/DownloadManager.h"
#include "kit/assets/files/AssetUtils.h"
#include "kit/protocol/schema/bi.pb.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/events/EventManager.h"
#include "kit/runtime/events/UpdateEvents.h"
#include "kit/runtime/helpers/StorageUtils.h"
#include "kit/services/analytics/BIManager.h"

namespace Halvexkit::Asset {

using Network::API::Protocol::BiEventCommon;

namespace {

void TellFileEvent(const DownloadInfo& info, const std::string& stage) {
    EventManager::Instance()
        .Trigger<DownloadFileEvent>()
        .Data(info.fileName, stage, int(info.downloadedSize), "")
        .Trigger();
}

}  // namespace

BreakPointDownloader::BreakPointDownloader(std::shared_ptr<DownloadInfo> info) : m_DownloadInfo(std::move(info)) {}

void BreakPointDownloader::StartDownload() {
    const DownloadInfo& info = *m_DownloadInfo;
    m_HttpRequest = std::make_unique<Engine::HttpCall>("GET", info.url);
    m_HttpRequest->SetRange(info.downloadedSize, info.downloadSize);
    m_HttpRequest->Streaming = true;
    m_HttpRequest->FragmentBytes = FragmentBytes;
    m_HttpRequest->ConnectSeconds = 5;
    m_HttpRequest->TotalSeconds = 20;
    BIManager::Instance().SendCommonGameEvent(BiEventCommon::COMMON_GAME_EVENT_TYPE_DOWNLOAD_FILE_START,
                                              {info.fileName, std::to_string(info.downloadedSize)});
    m_HttpRequest->Send(Engine::Bind<&BreakPointDownloader::OnProgress>(*this));
}

void BreakPointDownloader::CancelDownload(bool retry) {
    DebugUtil::Log("Cancelling download: {0}", m_DownloadInfo->fileName);
    if (!retry) {
        m_DownloadInfo->result = DownloadResult::ForceAbort;
        m_HttpRequest->Abort();
    } else if (!std::exchange(m_IsEnded, true)) {
        m_HttpRequest->Abort();
        DownloadManager::Instance().RetryDownload(m_DownloadInfo);
    }
}

void BreakPointDownloader::OnProgress(Engine::HttpCall& request) {
    if (m_IsEnded) return;
    const Engine::HttpReply* const reply = request.Reply();
    if (reply == nullptr) {
        DebugUtil::Log("Response null. Server unreachable? Try again later. {0}", m_DownloadInfo->fileName);
        const bool isAborted = m_DownloadInfo->result == DownloadResult::ForceAbort;
        return Fail(isAborted ? DownloadResult::ForceAbort : DownloadResult::ServerUnreachable, "0", "rep=null");
    }
    if (reply->Status >= 200 && reply->Status <= 299) return ReadHttpStream();
    DebugUtil::Log("Unexpected response from server: {0}, StatusCode = {1}", m_DownloadInfo->url, reply->Status);
    if (reply->Status == 416) DropPartialFile();  // it has all the bytes, or more
    Fail(DownloadResult::Failed, std::to_string(m_DownloadInfo->downloadedSize), std::to_string(reply->Status));
}

void BreakPointDownloader::ReadHttpStream() {
    DownloadInfo& info = *m_DownloadInfo;
    std::string bytes;
    for (const std::string& fragment : m_HttpRequest->TakeFragments()) bytes += fragment;
    if (!bytes.empty()) {
        const Engine::Files::Outcome outcome = Engine::Files::Append(info.tempPath, bytes);
        if (!outcome.Good) {
            const std::string stage = Utils::IsDiskFull(outcome) ? "DiskFullException" : "IOException";
            if (outcome.Plain) TellFileEvent(info, stage);
            DebugUtil::Log("An error occured while downloading {0} due to {1}.Cancelling!", info.tempPath,
                           outcome.Text);
            return Fail(DownloadResult::Failed, std::to_string(info.downloadedSize),
                        outcome.Plain ? stage : outcome.Text);
        }
        info.downloadedSize += std::int64_t(bytes.size());
        info.OnProgressChange();
        if (m_IsEnded) return;
    }
    info.currProgress = info.downloadSize > 0 ? float(double(info.downloadedSize) / double(info.downloadSize)) : 1;
    // A server that sends more than it announced isn't heard to its end: the digest can't be right any more.
    if (m_HttpRequest->StreamEnded() || info.downloadedSize > info.downloadSize) Check();
}

void BreakPointDownloader::Check() {
    DownloadInfo& info = *m_DownloadInfo;
    DebugUtil::Log("Download finished : {0}", info.savePath);
    m_IsEnded = true;
    m_HttpRequest->Abort();
    info.currProgress = 1;
    Engine::PerWorld<Engine::BackgroundWork>()
        .Start([file = info.tempPath] { return AssetUtils::BuildFileMd5(file); })
        .Then(Engine::Bind<&BreakPointDownloader::OnChecked>(*this));
}

void BreakPointDownloader::OnChecked(const Engine::Pending<std::string>& digest) {
    const std::shared_ptr<DownloadInfo> info = m_DownloadInfo;  // this ends with the task
    DownloadManager& queue = DownloadManager::Instance();
    if (info->result == DownloadResult::ForceAbort) return queue.RetryDownload(info);
    const std::string computed = digest.Failed() ? "" : digest.Value();
    const bool isRight = !computed.empty() && AssetUtils::SameDigest(computed, info->fileMd5);
    TellFileEvent(*info, "finish");
    BIManager::Instance().SendCommonGameEvent(BiEventCommon::COMMON_GAME_EVENT_TYPE_DOWNLOAD_FILE_SUCCESS,
                                              {info->fileName, std::to_string(info->downloadedSize)});
    std::error_code error;
    if (isRight) {
        DebugUtil::Log("md5 check success, move temp to final :" + info->fileName);
        std::filesystem::rename(info->tempPath, info->savePath, error);
        if (error) DebugUtil::LogError("{0}: {1}", info->savePath, error.message());
        info->result = error ? DownloadResult::Failed : DownloadResult::Success;
    } else {
        DropPartialFile();
        DebugUtil::Log("md5 error, retry download:" + info->tempPath + " =>" + computed + " ## " + info->fileMd5);
        info->currProgress = 0;
        info->result = DownloadResult::Md5Error;
    }
    info->result == DownloadResult::Success ? queue.FinishDownloadTask(info) : queue.RetryDownload(info);
}

void BreakPointDownloader::DropPartialFile() const {
    std::error_code ignored;
    std::filesystem::remove(m_DownloadInfo->tempPath, ignored);
}

void BreakPointDownloader::Fail(DownloadResult result, const std::string& bytes, const std::string& reason) {
    m_DownloadInfo->result = result;
    BIManager::Instance().SendCommonGameEvent(BiEventCommon::COMMON_GAME_EVENT_TYPE_DOWNLOAD_FILE_FAILURE,
                                              {m_DownloadInfo->fileName, bytes, reason});
    CancelDownload(true);
}

}  // namespace Halvexkit::Asset
