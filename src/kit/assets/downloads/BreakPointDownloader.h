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

// One attempt to fetch the rest of a file. What comes is appended to the partial file, which takes the file's place
// when it is complete and sound. Files are written and checked beside the frames, one step after the other. The queue
// hears of every end, and of each once.
class BreakPointDownloader : public Engine::Tracked {
public:
    explicit BreakPointDownloader(std::shared_ptr<DownloadInfo> info);

    void StartDownload();
    void CancelDownload(bool retry);  // without another attempt the queue hears of it later

private:
    static constexpr std::size_t FragmentBytes = 10240;

    struct Written {
        Engine::Files::Outcome Outcome;
        std::int64_t Bytes = 0;
    };
    struct Verdict {
        std::string Digest;  // of what came; empty: it can't be read
        bool IsRight = false;
        Engine::Files::Outcome Moved;  // to the file's place, when it is right
    };

    void OnProgress(Engine::HttpCall& request);
    void GoOn();  // once nothing is being written
    void ReadHttpStream();
    void OnWritten(const Engine::Pending<Written>& written);
    void OnWriteFailed(const Engine::Files::Outcome& outcome);
    void OnBadStatus(int status);
    void OnNoReply();
    void Check();
    static Verdict Settle(const std::string& tempPath, const std::string& savePath, const std::string& md5);
    void OnChecked(const Engine::Pending<Verdict>& verdict);
    void Fail(DownloadResult result, const std::string& bytes, const std::string& reason);

    const std::shared_ptr<DownloadInfo> m_DownloadInfo;
    std::unique_ptr<Engine::HttpCall> m_HttpRequest;
    std::vector<std::string> m_Fragments;  // that wait until those before them are written
    bool m_IsWriting = false;
    bool m_IsEnded = false;  // the queue knows, or will after the check
};

}  // namespace Halvexkit::Asset
