#include "kit/runtime/files/NetworkFileIOManager.h"

#include <algorithm>
#include <utility>

#include "engine/base/Guard.h"
#include "engine/codec/Digests.h"
#include "engine/files/Files.h"
#include "engine/net/HttpCall.h"
#include "kit/runtime/DebugUtil.h"

namespace Halvexkit {

namespace {

constexpr std::size_t StreamFragmentSize = 1048576;  // bytes
constexpr float Timeout = 60;                        // seconds, for the whole request
constexpr std::size_t MaxFileSize = 67108864;        // bytes; a longer download is aborted
constexpr std::uint64_t MaxCacheSize = 104857600;    // bytes on the disk
constexpr std::chrono::days MaxCacheAge(7);
constexpr int Ok = 200, PartialContent = 206, NotModified = 304;

// For the log: the query may contain a token.
std::string WithoutQuery(const std::string& url) { return url.substr(0, url.find('?')); }

bool MayBeKept(const Engine::HttpReply& reply) {
    const auto forbids = [](const std::string& value) { return value.find("no-store") != std::string::npos; };
    return reply.Status == Ok && !reply.Header("ETag").empty() &&
           std::ranges::none_of(reply.Header("Cache-Control"), forbids);
}

}  // namespace

NetworkFileIOManager::NetworkFileIOManager()
    : m_DiskCache(Engine::Files::Path(Engine::Files::Folder::Temporary, "downloads")) {}

NetworkFileIOManager::~NetworkFileIOManager() = default;

void NetworkFileIOManager::InitImmediately() {
    FileMemoryCacheManager::Instance();  // created here, because only the main thread can create it
    m_DiskCache.Trim(MaxCacheAge, MaxCacheSize);
    DebugUtil::Log("http cache is support : {0}", !m_DiskCache.Folder().empty());
    DebugUtil::Log("http cache path : {0}", m_DiskCache.Folder());
}

FileBytes NetworkFileIOManager::GetFileBytesWithUrl(const std::string& url, Response onResponse) {
    if (url.empty()) {
        DebugUtil::LogWarning("GetFileBytesWithUrl url is null or empty");
        return nullptr;
    }
    const std::string key = Url2Key(url);
    if (FileBytes known = FileMemoryCacheManager::Instance().GetDataFromMemoryCache(key)) {
        onResponse(true, *known, 0);
        return known;
    }
    std::lock_guard lock(m_Lock);
    const auto [callers, first] = m_DownloadingActions.try_emplace(key);
    callers->second.push_back(std::move(onResponse));
    if (first) Engine::MainThread::Post(Engine::BindClosure(*this, [this, url] { DownloadFile(url); }));
    return nullptr;
}

bool NetworkFileIOManager::IsImageDownloaded(const std::string& url) {
    return !url.empty() && FileMemoryCacheManager::Instance().GetDataFromMemoryCache(Url2Key(url)) != nullptr;
}

void NetworkFileIOManager::RemoveGetFileBytesResponse(const std::string& url) {
    std::lock_guard lock(m_Lock);
    const auto callers = m_DownloadingActions.find(Url2Key(url));
    if (callers != m_DownloadingActions.end()) callers->second.clear();
}

std::string NetworkFileIOManager::Url2Key(const std::string& url) {
    return url.empty() ? "" : Engine::Codec::Hex(Engine::Codec::Md5(url));
}

void NetworkFileIOManager::DownloadFile(const std::string& url) {
    Download& download = *m_Downloads.emplace_back(std::make_unique<Download>());
    download.Url = url;
    download.Kept = m_DiskCache.Find(Url2Key(url));
    download.Call = std::make_unique<Engine::HttpCall>("GET", url);
    if (download.Kept) download.Call->SetHeader("If-None-Match", download.Kept->Mark);
    download.Call->Streaming = true;
    download.Call->FragmentBytes = StreamFragmentSize;
    download.Call->TotalSeconds = Timeout;
    download.Call->Send(Engine::Bind<&NetworkFileIOManager::Receive>(*this));
}

void NetworkFileIOManager::Receive(Engine::HttpCall& call) {
    const auto entry = std::ranges::find(m_Downloads, &call, [](const auto& download) { return download->Call.get(); });
    std::string& bytes = (*entry)->Bytes;
    for (const std::string& fragment : call.TakeFragments()) bytes += fragment;
    if (bytes.size() > MaxFileSize) call.Abort();
    if (!call.StreamEnded()) return;
    const std::unique_ptr<Download> download = std::move(*entry);
    m_Downloads.erase(entry);
    Finish(*download);
}

// Only complete, successful replies are cached, not error pages.
void NetworkFileIOManager::Finish(Download& download) {
    const std::string key = Url2Key(download.Url);
    const Engine::HttpReply* const reply = download.Call->Reply();
    if (reply == nullptr) {
        DebugUtil::LogError("download unfinished : {0}", WithoutQuery(download.Url));
        return Answer(key, false, download.Bytes, 0);
    }
    const bool unchanged = reply->Status == NotModified && download.Kept;
    const int status = unchanged ? Ok : reply->Status;
    const bool isWhole =
        reply->Success() && status != NotModified && status != PartialContent;  // this request asked for neither
    DebugUtil::Log("download finished : {0} , isSuccess : {1} , StatusCode : {2}", WithoutQuery(download.Url), isWhole,
                   status);
    if (MayBeKept(*reply)) m_DiskCache.Keep(key, {reply->Header("ETag").front(), download.Bytes});
    const auto bytes =
        std::make_shared<const std::string>(std::move(unchanged ? download.Kept->Bytes : download.Bytes));
    if (isWhole) FileMemoryCacheManager::Instance().AddDataToMemoryCache(key, bytes);
    Answer(key, isWhole, *bytes, status);
}

// The listeners are called outside the lock, because they may request further files.
void NetworkFileIOManager::Answer(const std::string& key, bool success, const std::string& bytes, int status) {
    std::vector<Response> callers;
    {
        std::lock_guard lock(m_Lock);
        const auto waiting = m_DownloadingActions.extract(key);
        if (waiting) callers = std::move(waiting.mapped());
    }
    for (const Response& caller : callers) Engine::Guard::Run([&] { caller(success, bytes, status); });
}

}  // namespace Halvexkit
