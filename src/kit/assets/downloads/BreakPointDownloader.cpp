#include "kit/assets/downloads/BreakPointDownloader.h"

#include <fmt/format.h>

#include <algorithm>
#include <filesystem>

#include "engine/base/Guard.h"
#include "engine/base/PerWorld.h"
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

using Engine::BackgroundWork, Engine::PerWorld;
using Network::API::Protocol::BiEventCommon;

namespace {

void TellFileEvent(const DownloadInfo& info, const std::string& stage) {
    EventManager::Instance()
        .Trigger<DownloadFileEvent>()
        .Data(info.fileName, stage, int(info.downloadedSize), "")
        .Trigger();
}

constexpr int PartialContent = 206;  // the status of replies with a range of the file

void RemoveFile(const std::string& path) {
    std::error_code ignored;
    std::filesystem::remove(path, ignored);
}

}  // namespace

BreakPointDownloader::BreakPointDownloader(std::shared_ptr<DownloadInfo> info)
    : m_DownloadInfo(std::move(info)),
      m_Begin(m_DownloadInfo->downloadedSize),
      m_PartialPath(m_DownloadInfo->tempPath) {}

void BreakPointDownloader::StartDownload() {
    const DownloadInfo& info = *m_DownloadInfo;
    RemoveFile(WholeFilePath());  // remains when the app was closed while it received a whole file
    m_HttpRequest = std::make_unique<Engine::HttpCall>("GET", info.url);
    // Of a partial file that is too long, this asks for bytes that don't exist: the server refuses with status 416.
    m_HttpRequest->SetRange(m_Begin, std::max(m_Begin, info.downloadSize));
    m_HttpRequest->Streaming = true;
    m_HttpRequest->FragmentBytes = FragmentBytes;
    m_HttpRequest->ConnectSeconds = 5;
    m_HttpRequest->TotalSeconds = info.timeout;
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
    if (const Engine::HttpReply* const reply = request.Reply(); IsBody(reply)) {
        const bool isRest = reply->Status == PartialContent || m_Begin == 0;
        if (!isRest && m_PartialPath == m_DownloadInfo->tempPath) BeginAnew();
        m_IsReceiving = true;
    }
    if (!m_IsWriting) GoOn();
}

bool BreakPointDownloader::IsBody(const Engine::HttpReply* reply) const {
    if (reply == nullptr || reply->Status < 200 || reply->Status > 299) return false;
    if (reply->Status != PartialContent) return true;
    const std::vector<std::string> ranges = reply->Header("Content-Range");  // "bytes 900-999/1000"
    const std::string range = ranges.empty() ? std::string() : ranges.front();
    return range.starts_with(fmt::format("bytes {}-", m_Begin)) &&
           (range.ends_with(fmt::format("/{}", m_DownloadInfo->downloadSize)) || range.ends_with("/*"));
}

void BreakPointDownloader::BeginAnew() {
    m_PartialPath = WholeFilePath();
    m_DownloadInfo->downloadedSize = 0;
}

void BreakPointDownloader::GoOn() {
    const Engine::HttpReply* const reply = m_HttpRequest->Reply();
    std::vector<std::string> fragments;
    if (m_IsReceiving) fragments = m_HttpRequest->TakeFragments();
    if (!fragments.empty()) {
        ReadHttpStream(std::move(fragments));
    } else if (reply == nullptr) {
        OnNoReply();
    } else if (!IsBody(reply)) {
        OnBadStatus(reply->Status);
    } else if (m_HttpRequest->StreamEnded()) {
        Check();
    }
}

void BreakPointDownloader::ReadHttpStream(std::vector<std::string> fragments) {
    m_IsWriting = true;
    PerWorld<BackgroundWork>()
        .Start([path = m_PartialPath, shared = std::make_shared<std::vector<std::string>>(std::move(fragments))] {
            Written written;
            // Frees them here: it would take the main thread some milliseconds.
            for (const std::string& fragment : std::exchange(*shared, {})) {
                written.Outcome = Engine::Files::Append(path, fragment);
                if (!written.Outcome.Good) break;
                written.Bytes += std::int64_t(fragment.size());
            }
            return written;
        })
        .Then(Engine::Bind<&BreakPointDownloader::OnWritten>(*this));
}

void BreakPointDownloader::OnWritten(const Engine::Pending<Written>& written) {
    m_IsWriting = false;
    if (m_IsEnded) return;
    DownloadInfo& info = *m_DownloadInfo;
    if (written.Failed()) return OnWriteFailed({.Good = false, .Text = "no memory for what came"});
    if (!written.Value().Outcome.Good) return OnWriteFailed(written.Value().Outcome);
    info.downloadedSize += written.Value().Bytes;
    Engine::Guard::Run([&] { info.OnProgressChange(); });
    if (m_IsEnded) return;
    info.currProgress = info.downloadSize > 0 ? float(double(info.downloadedSize) / double(info.downloadSize)) : 1;
    // When the server sends more than it announced, the digest can't be right any more, so stops here.
    info.downloadedSize > info.downloadSize ? Check() : GoOn();
}

void BreakPointDownloader::OnWriteFailed(const Engine::Files::Outcome& outcome) {
    const DownloadInfo& info = *m_DownloadInfo;
    const std::string stage = Utils::IsDiskFull(outcome) ? "DiskFullException" : "IOException";
    if (outcome.Plain) TellFileEvent(info, stage);
    DebugUtil::Log("An error occured while downloading {0} due to {1}.Cancelling!", info.tempPath, outcome.Text);
    Fail(DownloadResult::Failed, std::to_string(info.downloadedSize), outcome.Plain ? stage : outcome.Text);
}

void BreakPointDownloader::OnBadStatus(int status) {
    const DownloadInfo& info = *m_DownloadInfo;
    DebugUtil::Log("Unexpected response from server: {0}, StatusCode = {1}", info.url, status);
    if (status == 416) RemoveFile(info.tempPath);  // 416: the partial file is as long as the whole file, or longer
    Fail(DownloadResult::Failed, std::to_string(info.downloadedSize), std::to_string(status));
}

void BreakPointDownloader::OnNoReply() {
    DebugUtil::Log("Response null. Server unreachable? Try again later. {0}", m_DownloadInfo->fileName);
    const bool isAborted = m_DownloadInfo->result == DownloadResult::ForceAbort;
    Fail(isAborted ? DownloadResult::ForceAbort : DownloadResult::ServerUnreachable, "0", "rep=null");
}

void BreakPointDownloader::Fail(DownloadResult result, const std::string& bytes, const std::string& reason) {
    if (m_PartialPath != m_DownloadInfo->tempPath) RemoveFile(m_PartialPath);  // a whole file can't be continued
    m_DownloadInfo->result = result;
    BIManager::Instance().SendCommonGameEvent(BiEventCommon::COMMON_GAME_EVENT_TYPE_DOWNLOAD_FILE_FAILURE,
                                              {m_DownloadInfo->fileName, bytes, reason});
    CancelDownload(true);
}

void BreakPointDownloader::Check() {
    DownloadInfo& info = *m_DownloadInfo;
    DebugUtil::Log("Download finished : {0}", info.savePath);
    m_IsEnded = true;
    m_HttpRequest->Abort();
    info.currProgress = 1;
    PerWorld<BackgroundWork>()
        .Start(
            [partial = m_PartialPath, file = info.savePath, md5 = info.fileMd5] { return Settle(partial, file, md5); })
        .Then(Engine::Bind<&BreakPointDownloader::OnChecked>(*this));
}

// Moves the partial file to its place when the digest is right, otherwise deletes it.
BreakPointDownloader::Verdict BreakPointDownloader::Settle(const std::string& partialPath, const std::string& savePath,
                                                           const std::string& md5) {
    Verdict verdict{.Digest = AssetUtils::BuildFileMd5(partialPath)};
    verdict.IsRight = !verdict.Digest.empty() && AssetUtils::SameDigest(verdict.Digest, md5);
    if (!verdict.IsRight) {
        RemoveFile(partialPath);
        return verdict;
    }
    verdict.Moved = Engine::Files::Move(partialPath, savePath);
    return verdict;
}

void BreakPointDownloader::OnChecked(const Engine::Pending<Verdict>& checked) {
    const std::shared_ptr<DownloadInfo> info = m_DownloadInfo;
    DownloadManager& queue = DownloadManager::Instance();
    if (info->result == DownloadResult::ForceAbort) return queue.RetryDownload(info);
    const Verdict verdict = checked.Failed() ? Verdict() : checked.Value();
    if (verdict.IsRight && verdict.Moved.Good) {
        DebugUtil::Log("md5 check success, move temp to final :" + info->fileName);
        info->result = DownloadResult::Success;
        RemoveFile(info->tempPath);  // remains when the whole file came instead of its rest
        queue.FinishDownloadTask(info);
    } else if (verdict.IsRight) {
        DebugUtil::LogError(verdict.Moved.Text);
        info->result = DownloadResult::Failed;
        queue.RetryDownload(info);
    } else {
        DebugUtil::Log("md5 error, retry download:" + info->tempPath + " =>" + verdict.Digest + " ## " + info->fileMd5);
        info->currProgress = 0;
        info->result = DownloadResult::Md5Error;
        queue.RetryDownload(info);
    }
    // Both report the end of the transfer, even when the digest is wrong.
    TellFileEvent(*info, "finish");
    BIManager::Instance().SendCommonGameEvent(BiEventCommon::COMMON_GAME_EVENT_TYPE_DOWNLOAD_FILE_SUCCESS,
                                              {info->fileName, std::to_string(info->downloadedSize)});
}

}  // namespace Halvexkit::Asset
