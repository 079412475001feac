#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Tracked.h"
#include "engine/files/Files.h"
#include "engine/loop/Pending.h"
#include "engine/net/HttpCall.h"
#include "kit/assets/downloads/DownloadInfo.h"

namespace Halvexkit::Asset {

// One attempt to download the rest of a file. Received bytes are appended to the partial file, which replaces the file
// when it is complete and has the right digest. When the server sends the whole file instead of its rest, that goes
// into a second partial file: it may just be the login page of a network. Background work writes and checks files, one
// step at a time. Each attempt reports its end to the queue exactly once.
class BreakPointDownloader : public Engine::Tracked {
public:
    explicit BreakPointDownloader(std::shared_ptr<DownloadInfo> info);

    void StartDownload();
    void CancelDownload(bool retry);  // with `retry` the queue tries again; without it the end is reported later

private:
    static constexpr std::size_t FragmentBytes = 10240;

    struct Written {
        Engine::Files::Outcome Outcome;
        std::int64_t Bytes = 0;
    };
    struct Verdict {
        std::string Digest;  // digest of the received file; "" when it can't be read
        bool IsRight = false;
        Engine::Files::Outcome Moved;  // result of moving the file to its place, when the digest is right
    };

    void OnProgress(Engine::HttpCall& request);
    bool IsBody(const Engine::HttpReply* reply) const;  // whether it is the rest of the file, or the whole
    std::string WholeFilePath() const {
        return m_DownloadInfo->tempPath + std::string(Engine::Files::ReplacementSuffix);
    }
    void BeginAnew();
    void GoOn();  // the next step; call it only while nothing is being written
    void ReadHttpStream(std::vector<std::string> fragments);
    void OnWritten(const Engine::Pending<Written>& written);
    void OnWriteFailed(const Engine::Files::Outcome& outcome);
    void OnBadStatus(int status);
    void OnNoReply();
    void Check();
    static Verdict Settle(const std::string& partialPath, const std::string& savePath, const std::string& md5);
    void OnChecked(const Engine::Pending<Verdict>& verdict);
    void Fail(DownloadResult result, const std::string& bytes, const std::string& reason);

    const std::shared_ptr<DownloadInfo> m_DownloadInfo;
    const std::int64_t m_Begin;  // length of the partial file, where the server should go on
    std::string m_PartialPath;   // the partial file that grows
    std::unique_ptr<Engine::HttpCall> m_HttpRequest;
    bool m_IsReceiving = false;  // a body is coming. While it is being written, the rest waits in the request
    bool m_IsWriting = false;
    bool m_IsEnded = false;  // the end was reported, or will be after the check
};

}  // namespace Halvexkit::Asset
