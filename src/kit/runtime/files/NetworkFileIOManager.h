#pragma once

#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Listener.h"
#include "kit/runtime/Manager.h"
#include "kit/runtime/files/FileDiskCache.h"
#include "kit/runtime/files/FileMemoryCacheManager.h"

namespace Ashvane::Engine {

class HttpCall;

}  // namespace Ashvane::Engine

namespace Halvexkit {

// Fetches small files by their URL. Requests for one URL share a download, and later ones are answered from memory.
// Any thread may ask; downloads are answered on the main thread.
class NetworkFileIOManager : public Manager<NetworkFileIOManager> {
public:
    // Whether it worked, the bytes, and the status: 0 when no reply came or none was needed.
    using Response = Engine::Listener<bool, const std::string&, int>;

    NetworkFileIOManager();
    ~NetworkFileIOManager() override;

    // A file in memory is delivered before the call returns, and returned as well.
    FileBytes GetFileBytesWithUrl(const std::string& url, Response onResponse);
    bool IsImageDownloaded(const std::string& url);
    void RemoveGetFileBytesResponse(const std::string& url);  // the download goes on for the cache

    static std::string Url2Key(const std::string& url);  // 32 hexadecimal digits; empty for no URL

protected:
    void InitImmediately() override;

private:
    struct Download {
        std::string Url;
        std::optional<FileDiskCache::Entry> Kept;
        std::unique_ptr<Engine::HttpCall> Call;
        std::string Bytes;
    };

    void DownloadFile(const std::string& url);
    void Receive(Engine::HttpCall& call);
    void Finish(Download& download);
    void Answer(const std::string& key, bool success, const std::string& bytes, int status);

    const FileDiskCache m_DiskCache;
    std::vector<std::unique_ptr<Download>> m_Downloads;  // main thread only
    std::map<std::string, std::vector<Response>> m_DownloadingActions;
    std::mutex m_Lock;  // guards the callers
};

}  // namespace Halvexkit
