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

// Downloads small files by URL and caches them. Simultaneous requests for one URL share a download. Any thread may call
// `GetFileBytesWithUrl`; after a download, the listeners are called on the main thread.
class NetworkFileIOManager : public Manager<NetworkFileIOManager> {
public:
    // Gets whether the file was loaded, its bytes, and the HTTP status: 0 without a reply, and for a cached file.
    using Response = Engine::Listener<bool, const std::string&, int>;

    NetworkFileIOManager();
    ~NetworkFileIOManager() override;

    // If the file is cached in memory, `onResponse` is called at once, and the file is also returned.
    FileBytes GetFileBytesWithUrl(const std::string& url, Response onResponse);
    bool IsImageDownloaded(const std::string& url);
    void RemoveGetFileBytesResponse(const std::string& url);  // the download continues, for the cache

    static std::string Url2Key(const std::string& url);  // 32 hexadecimal digits; empty for an empty URL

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
    std::mutex m_Lock;  // guards `m_DownloadingActions`
};

}  // namespace Halvexkit
