#include "engine/net/CurlTransport.h"

#include <curl/curl.h>

#include <atomic>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

#include "engine/net/CurlTransfer.h"
#include "engine/net/HttpExchange.h"
#include "engine/net/SocketThread.h"

namespace Ashvane::Engine {

class CurlTransport::Worker {
public:
    explicit Worker(const std::string& certificates) : m_Certificates(certificates), m_Multi(curl_multi_init()) {
        m_Thread = std::thread([this] { Run(); });
    }
    ~Worker() {
        m_Quit = true;
        curl_multi_wakeup(m_Multi);
        m_Thread.join();
        for (const auto& transfer : m_Running) curl_multi_remove_handle(m_Multi, transfer->Handle());
        m_Running.clear();
        curl_multi_cleanup(m_Multi);
    }

    void Add(std::shared_ptr<HttpExchange> exchange) {
        {
            std::lock_guard lock(m_Lock);
            m_Waiting.push_back(std::move(exchange));
        }
        curl_multi_wakeup(m_Multi);
    }

private:
    // In milliseconds: the longest time until aborted requests are noticed, and until paused ones go on.
    static constexpr int LongestWait = 500, LongestPause = 10;

    void Run() {
        while (!m_Quit) {
            TakeWaiting();
            std::erase_if(m_Running, [&](const auto& transfer) {
                if (!transfer->GivenUp()) return false;
                curl_multi_remove_handle(m_Multi, transfer->Handle());
                return true;
            });
            int running = 0;
            curl_multi_perform(m_Multi, &running);
            HandleEnds();
            int wait = m_Running.empty() ? 60'000 : LongestWait;
            for (const auto& transfer : m_Running) {
                if (transfer->StaysPaused()) wait = LongestPause;
            }
            curl_multi_poll(m_Multi, nullptr, 0, wait, nullptr);
        }
    }

    void TakeWaiting() {
        std::vector<std::shared_ptr<HttpExchange>> waiting;
        {
            std::lock_guard lock(m_Lock);
            waiting.swap(m_Waiting);
        }
        for (auto& exchange : waiting) {
            auto transfer = std::make_unique<CurlTransfer>(std::move(exchange), m_Certificates);
            if (!transfer->Begin()) continue;
            curl_multi_add_handle(m_Multi, transfer->Handle());
            m_Running.push_back(std::move(transfer));
        }
    }

    void HandleEnds() {
        int left = 0;
        while (const CURLMsg* message = curl_multi_info_read(m_Multi, &left)) {
            if (message->msg != CURLMSG_DONE) continue;
            CURL* const handle = message->easy_handle;
            const int result = message->data.result;  // copied, since removing the handle frees the message
            curl_multi_remove_handle(m_Multi, handle);
            const auto entry = std::ranges::find(m_Running, handle, [](const auto& each) { return each->Handle(); });
            if ((*entry)->GoesOn(result)) {
                curl_multi_add_handle(m_Multi, (*entry)->Handle());
            } else {
                m_Running.erase(entry);
            }
        }
    }

    const std::string m_Certificates;
    CURLM* const m_Multi;
    std::atomic<bool> m_Quit{false};
    std::mutex m_Lock;
    std::vector<std::shared_ptr<HttpExchange>> m_Waiting;
    std::vector<std::unique_ptr<CurlTransfer>> m_Running;  // used only by the thread
    std::thread m_Thread;
};

CurlTransport::CurlTransport(const std::string& certificates) : m_Certificates(certificates) {
    static const CURLcode ready = curl_global_init(CURL_GLOBAL_DEFAULT);  // once per process
    (void)ready;
    m_Worker = std::make_unique<Worker>(certificates);
}

CurlTransport::~CurlTransport() = default;

void CurlTransport::Start(std::shared_ptr<HttpExchange> exchange) { m_Worker->Add(std::move(exchange)); }

void CurlTransport::Connect(std::shared_ptr<SocketExchange> exchange) {
    if (m_Sockets == nullptr) m_Sockets = std::make_unique<SocketThread>(m_Certificates);
    m_Sockets->Connect(std::move(exchange));
}

}  // namespace Ashvane::Engine
