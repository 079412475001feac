#pragma once

#include <memory>
#include <string>

#include "engine/base/Tracked.h"
#include "engine/loop/Pending.h"
#include "engine/net/HttpCall.h"
#include "kit/assets/downloads/DownloadInfo.h"

namespace Halvexkit::Asset {

// One attempt to fetch the rest of a file. What comes is appended to the partial file, which takes the file's place
// when it is complete and sound. The queue hears of every end, and of each once.
class BreakPointDownloader : public Engine::Tracked {
public:
    explicit BreakPointDownloader(std::shared_ptr<DownloadInfo> info);

    void StartDownload();
    void CancelDownload(bool retry);  // without another attempt the queue hears of it later

private:
    static constexpr std::size_t FragmentBytes = 10240;

    void OnProgress(Engine::HttpCall& request);
    void ReadHttpStream();
    void Check();  // the digest, on another thread
    void OnChecked(const Engine::Pending<std::string>& digest);
    void DropPartialFile() const;
    void Fail(DownloadResult result, const std::string& bytes, const std::string& reason);

    const std::shared_ptr<DownloadInfo> m_DownloadInfo;
    std::unique_ptr<Engine::HttpCall> m_HttpRequest;
    bool m_IsEnded = false;  // the queue knows
};

}  // namespace Halvexkit::Asset
